import { useState, type ComponentType } from 'react';
import { View } from 'react-native';
import { drawerStackService } from '@/navigation/drawerStack';
import { Drawer, GestureDrawer, Text } from './kit';
import { Button } from '@/ui/Button';
import type { GestureDrawerProps } from '@/ui/drawers/GestureDrawer';
import { NavigationDrawerButton } from '@/ui/shell/NavigationDrawerButton';
import type { GalleryGroup } from './entry';

const opens = (text: string, Sheet: ComponentType<GestureDrawerProps>, props: Omit<GestureDrawerProps, 'name'>) =>
  function Opens() {
    const [isOpen, setIsOpen] = useState(false);
    return (
      <>
        <Button look="outlined" text={text} onPress={() => setIsOpen(true)} />
        <Sheet {...props} name={text} visible={isOpen} onClose={() => setIsOpen(false)}>
          <View style={{ padding: 20, paddingTop: 0, height: 300 }}>
            <Text>Drag it down, press above it, or use the button.</Text>
          </View>
        </Sheet>
      </>
    );
  };

/** The one bottom sheet that every page and service can open. */
function OpensAppDrawer() {
  const ask = () => {
    const close = () => drawerStackService.closeDrawer();
    drawerStackService.openDrawer('CustomBottomSheet', {
      title: 'Remove address',
      description: 'Are you sure that you want to remove this address?',
      actionButtonText: 'Remove',
      actionButtonDidPress: close,
      cancelButtonText: 'Cancel',
      cancelButtonDidPress: close,
    });
  };
  return <Button look="outlined" text="Open the app's drawer" onPress={ask} />;
}

export const drawers: GalleryGroup = {
  title: 'Drawers',
  entries: {
    GestureDrawer: opens('Open drawer', GestureDrawer, { header: <Text weight="700">Stores</Text> }),
    'GestureDrawer: no header': opens('Open question', GestureDrawer, { showHeader: false }),
    'Drawer: goes back a screen when it closes': opens('Open page drawer', Drawer, {}),
    DrawerStack: OpensAppDrawer,
    NavigationDrawerButton,
  },
};
