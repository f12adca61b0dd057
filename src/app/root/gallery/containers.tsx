/*
 * Gives the gallery a group with one entry, which stacks five buttons to compare the filled,
 * outlined, text, disabled and busy looks.
 */
import { View } from 'react-native';
import { Button } from '@/ui/Button';
import type { GalleryGroup } from './entry';

export const containers: GalleryGroup = {
  title: 'Containers and small widgets',
  entries: {
    Button: () => (
      <View style={{ gap: 8 }}>
        <Button text="Filled" />
        <Button text="Outlined" look="outlined" />
        <Button text="Text" look="text" />
        <Button text="Disabled" disabled />
        <Button text="Busy" busy />
      </View>
    ),
  },
};
