/*
 * Gives the gallery one entry for each drawer variant, a button that opens the sheet. Each entry
 * is a component of its own with its own open state, so opening one leaves the others alone.
 */
import { useState, type ComponentType } from 'react';
import { View } from 'react-native';
import { Drawer, GestureDrawer, Text } from '@/kit';
import { Button } from '@/ui/Button';
import type { GestureDrawerProps } from '@/ui/GestureDrawer';
import type { GalleryGroup } from './entry';

/**
 * Call this outside of rendering: a component made anew in each render is a new type to React and
 * would lose its open state.
 */
const opens = (text: string, Sheet: ComponentType<GestureDrawerProps>, props: GestureDrawerProps) =>
  function Opens() {
    const [isOpen, setIsOpen] = useState(false);
    return (
      <>
        <Button look="outlined" text={text} onPress={() => setIsOpen(true)} />
        <Sheet {...props} visible={isOpen} onClose={() => setIsOpen(false)}>
          <View style={{ padding: 20, paddingTop: 0, height: 300 }}>
            <Text>Drag it down, press above it, or use the button.</Text>
          </View>
        </Sheet>
      </>
    );
  };

export const drawers: GalleryGroup = {
  title: 'Drawers',
  entries: {
    GestureDrawer: opens('Open drawer', GestureDrawer, { header: <Text weight="700">Stores</Text> }),
    'GestureDrawer: no header': opens('Open question', GestureDrawer, { showHeader: false }),
    'Drawer: goes back a screen when it closes': opens('Open page drawer', Drawer, {}),
  },
};
