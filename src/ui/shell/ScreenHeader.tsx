import { getHeaderTitle, Header, HeaderBackButton } from '@react-navigation/elements';
import { NavigationProvider } from '@react-navigation/native';
import { Image, StyleSheet } from 'react-native';
import type { StackDescriptor } from './stackOptions';

interface ScreenHeaderProps {
  descriptor: StackDescriptor;
  /** The screen that "back" leads to. */
  below?: StackDescriptor;
}

/** A screen's own header or the standard one. Loaded with the first screen that shows a header. */
export default function ScreenHeader({ descriptor, below }: ScreenHeaderProps) {
  const { options, route, navigation } = descriptor;
  const { headerLeft, headerRight, headerBackTitle: label, headerBackImageSource } = options;
  const canGoBack = below !== undefined;

  if (options.header) {
    const back = below && { title: getHeaderTitle(titleOf(below), below.route.name) };
    return options.header({ back, options, route, navigation });
  }

  const left = ({ tintColor }: { tintColor?: string }) => {
    if (typeof headerLeft === 'function') return headerLeft({ tintColor, canGoBack, label });
    if (headerLeft !== undefined || !canGoBack) return headerLeft;
    return (
      <HeaderBackButton
        tintColor={tintColor}
        onPress={navigation.goBack}
        backImage={
          headerBackImageSource
            ? () => (
                <Image source={headerBackImageSource} resizeMode="contain" tintColor={tintColor} style={styles.back} />
              )
            : undefined
        }
      />
    );
  };
  const right = ({ tintColor }: { tintColor?: string }) =>
    typeof headerRight === 'function' ? headerRight({ tintColor, canGoBack }) : headerRight;

  return (
    <NavigationProvider route={route} navigation={navigation}>
      <Header
        title={getHeaderTitle(titleOf(descriptor), route.name)}
        headerTransparent={options.headerTransparent}
        headerTintColor={options.headerTintColor}
        headerTitle={options.headerTitle}
        headerTitleAlign={options.headerTitleAlign}
        headerTitleStyle={options.headerTitleStyle}
        headerTitleAllowFontScaling={false}
        headerStyle={options.headerStyle}
        headerShadowVisible={options.headerShadowVisible}
        headerBackground={options.headerBackground}
        headerLeft={left}
        headerRight={right}
      />
    </NavigationProvider>
  );
}

function titleOf({ options: { title, headerTitle } }: StackDescriptor) {
  return { title, headerTitle };
}

const styles = StyleSheet.create({ back: { width: 24, height: 24, margin: 3 } });
