import { type ReactNode, useContext, useEffect, useSyncExternalStore } from 'react';
import { Pressable, StatusBar, StyleSheet, View } from 'react-native';
import { type AppBarProps, BarContainerContext, type BarNavigation } from '@/navigation/BarContainerContext';
import { DrawerStackContext } from '@/navigation/DrawerStackContext';
import { Searchbar } from '@/catalogue/Searchbar';
import { showTitle } from '@/platform/device/windowTitle';
import { DefaultImage } from '@/ui/DefaultImage';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import { backgroundOf } from './barSettings';

interface ShownAppBarProps extends AppBarProps {
  navigation: BarNavigation;
}

/** The one bar above all pages, and the colours of the phone's status bar over it. */
export function AppBar(props: ShownAppBarProps) {
  const { variant, mode = 'dark', navigation, style } = props;
  const isDark = mode === 'dark';
  const spacerWidth = variant === 'search' ? 0 : (props.spacerWidth ?? 24);
  const backgroundColor = backgroundOf(props);
  const title = variant === 'text' ? props.title : undefined;
  useEffect(() => showTitle(title), [title]);
  return (
    <>
      <StatusBar backgroundColor={backgroundColor} barStyle={isDark ? 'light-content' : 'dark-content'} />
      {variant !== 'hidden' && (
        <View style={[styles.bar, { backgroundColor }, style]}>
          <BackButton {...props} isDark={isDark} spacerWidth={spacerWidth} />
          <Middle {...props} isDark={isDark} navigation={navigation} />
          <View style={{ width: spacerWidth }} />
        </View>
      )}
    </>
  );
}

function Middle({ variant, children, isDark, ...props }: ShownAppBarProps & { isDark: boolean }) {
  switch (variant) {
    case 'image':
      return (
        <Tappable {...props}>
          <DefaultImage source={props.image} contentFit="contain" style={[styles.image, props.imageStyle]} />
        </Tappable>
      );
    case 'text':
      return (
        <Tappable {...props}>
          <Text
            weight="700"
            role="heading"
            numberOfLines={props.titleLines ?? 1}
            style={[styles.title, { color: isDark ? colours.surface : '#000' }, props.textStyle]}
          >
            {props.title}
          </Text>
        </Tappable>
      );
    case 'search':
      return <Searchbar mode="default" navigation={props.navigation} styles={styles.search} />;
    case 'custom':
      return children;
    default:
      return <View />;
  }
}

function Tappable({
  onTap,
  navigation,
  children,
}: Pick<ShownAppBarProps, 'onTap' | 'navigation'> & { children: ReactNode }) {
  if (!onTap) return <View style={styles.middle}>{children}</View>;
  return (
    <Pressable role="button" onPress={() => onTap(navigation)} style={styles.middle}>
      {children}
    </Pressable>
  );
}

/** Follows the stack of screens, which changes without drawing the bar. */
function useCanGoBack(navigation: BarNavigation): boolean {
  return useSyncExternalStore(
    (changed) => {
      const stops = [navigation.addListener('state', changed), navigation.addListener('ready', changed)];
      return () => stops.forEach((stop) => stop());
    },
    () => navigation.isReady() && navigation.canGoBack(),
  );
}

interface BackButtonProps extends ShownAppBarProps {
  isDark: boolean;
  spacerWidth: number;
}

function BackButton({ navigation, isDark, spacerWidth, backButtonStyle, backIconStyle, ...props }: BackButtonProps) {
  const { showBottomBar } = useContext(BarContainerContext);
  const { indexObj } = useContext(DrawerStackContext);
  const isDisabled = !useCanGoBack(navigation) || props.disableBackButton === true;
  const isHidden = props.hideBackButton ?? (props.hideBackOnDisable ? isDisabled : false);
  if (isHidden) return <View style={{ width: spacerWidth }} />;

  const goBack = () => {
    if (indexObj.idx === -1) showBottomBar();
    navigation.goBack();
  };
  return (
    <Pressable
      role="button"
      aria-label="Back"
      disabled={isDisabled}
      onPress={goBack}
      hitSlop={12}
      style={backButtonStyle}
    >
      {isDark ? (
        <Icons.ChevronLeftWhite style={[{ color: 'rgba(255, 255, 255, 1)' }, backIconStyle]} />
      ) : (
        <Icons.ChevronLeft style={[{ color: isDisabled ? 'rgba(1, 1, 1, 0.3)' : colours.text }, backIconStyle]} />
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  bar: {
    minHeight: 35,
    paddingHorizontal: 20,
    paddingVertical: 2,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  middle: { flexShrink: 1 },
  image: { height: 16 },
  title: { fontSize: 20 },
  search: { height: 35, marginVertical: 6, marginLeft: 20, backgroundColor: '#EDEFF2' },
});
