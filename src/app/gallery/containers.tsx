import BottomSheet from '@gorhom/bottom-sheet';
import { StyleSheet, View } from 'react-native';
import {
  AspectRatioSVGWrapper,
  Badge,
  CustomBottomSheet,
  FlexSVGWrapper,
  HyperlinkText,
  IconButton,
  Spacer,
  Text,
  Textarea,
} from './kit';
import { Button } from '@/ui/Button';
import { Icons } from '@/ui/icons/Icons';
import { colours } from '@/ui/theme';
import type { GalleryGroup } from './entry';

const bubble = { top: -8, right: -10 };

export const containers: GalleryGroup = {
  title: 'Containers and small widgets',
  entries: {
    Text: () => (
      <View>
        <Text>Regular, and </Text>
        <Text italic>regular italic</Text>
        <Text weight="700">Bold</Text>
        <Text weight="700" italic>
          Bold italic
        </Text>
        <Text weight="900">Black</Text>
        <Text weight="900" italic>
          Black italic
        </Text>
      </View>
    ),
    Button: () => (
      <View style={styles.column}>
        <Button text="Filled" />
        <Button text="Outlined" look="outlined" />
        <Button text="Text" look="text" />
        <Button text="Disabled" disabled />
        <Button text="Busy" busy />
      </View>
    ),
    'Badge: none, one digit, more, empty, in another look': () => (
      <View style={styles.row}>
        <Badge>
          <Icons.Cart />
        </Badge>
        <Badge value={3} alignment={bubble}>
          <Icons.Cart />
        </Badge>
        <Badge value="9+" alignment={bubble}>
          <Icons.Cart />
        </Badge>
        <Badge value="" alignment={bubble}>
          <Icons.Cart />
        </Badge>
        <Badge
          value="New"
          size={26}
          color={colours.primary}
          valueColor={colours.text}
          alignment={{ top: -12, left: 12 }}
          valueStyle={styles.large}
        >
          <Icons.Wishlist />
        </Badge>
      </View>
    ),
    IconButton: () => (
      <View style={styles.row}>
        <IconButton icon={<Icons.Search />} accessibilityLabel="Search" />
        <IconButton icon={<Icons.Cart />} badge="9+" backgroundColor={colours.primary} accessibilityLabel="Trolley" />
      </View>
    ),
    'AspectRatioSVGWrapper: in a wide and in a low box': () => (
      <View style={styles.row}>
        <View style={[styles.frame, { width: 150 }]}>
          <AspectRatioSVGWrapper aspectRatio={{ width: 277.93, height: 232 }}>
            <Icons.Onboarding.Welcome />
          </AspectRatioSVGWrapper>
        </View>
        <View style={[styles.frame, { width: 150, height: 60 }]}>
          <AspectRatioSVGWrapper aspectRatio={1} style={{ height: 60 }}>
            <Icons.Onboarding.Location />
          </AspectRatioSVGWrapper>
        </View>
      </View>
    ),
    FlexSVGWrapper: () => (
      <View style={[styles.row, styles.frame]}>
        <FlexSVGWrapper>
          <Icons.Onboarding.Notification />
        </FlexSVGWrapper>
        <FlexSVGWrapper flex={2} aspectRatio={2}>
          <Icons.Onboarding.Location />
        </FlexSVGWrapper>
      </View>
    ),
    HyperlinkText: () => (
      <Text>
        Ring <HyperlinkText url={{ type: 'tel', link: '0800000000' }}>0800 000 000</HyperlinkText>, write to{' '}
        <HyperlinkText url={{ type: 'mail', link: 'help@shop.example' }}>help@shop.example</HyperlinkText> or read{' '}
        <HyperlinkText
          url={{ link: 'https://shop.example' }}
          color={colours.selected}
          underlineColor={colours.selected}
        >
          our pages
        </HyperlinkText>
        .
      </Text>
    ),
    'Spacer: small, medium, large, xlarge to the left': () => (
      <View>
        {(['small', 'medium', 'large', 'xlarge'] as const).map((size) => (
          <Spacer key={size} position="left" size={size}>
            <Text>{size}</Text>
          </Spacer>
        ))}
      </View>
    ),
    Textarea: () => (
      <Textarea maxLength={120} placeholder="What is wrong with it?" aria-label="What is wrong with it?" />
    ),
    'CustomBottomSheet: the action waits for the drawer to close': () => (
      <View style={styles.sheet}>
        <BottomSheet snapPoints={[261]}>
          <CustomBottomSheet
            title="Remove all items"
            description="Are you sure you want to remove all items from your trolley?"
            actionButtonText="Remove all"
            actionButtonDidPress={() => undefined}
            cancelButtonText="Cancel"
            cancelButtonDidPress={() => undefined}
          />
        </BottomSheet>
      </View>
    ),
  },
};

const styles = StyleSheet.create({
  column: { gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 28 },
  frame: { borderWidth: 1, borderColor: colours.border },
  large: { fontSize: 14, lineHeight: 18 },
  sheet: { height: 290, overflow: 'hidden', backgroundColor: colours.page },
});
