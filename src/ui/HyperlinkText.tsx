import type { GestureResponderEvent } from 'react-native';
import { deviceInfo } from '@/platform/device/deviceInfo';
import { openAddress } from '@/platform/device/opener';
import { Logger } from '@/platform/log/logger';
import { Text, type TextProps } from './Text';
import { colours } from './theme';

interface Hyperlink {
  /** Absent: a web address. */
  type?: 'tel' | 'mail';
  link: string;
}

interface HyperlinkTextProps extends TextProps {
  url?: Hyperlink;
  /** Given, it is called in place of opening the link. */
  onPress?: (event: GestureResponderEvent) => void;
  color?: string;
  underlineColor?: string;
}

function addressOf({ type, link }: Hyperlink): string {
  if (type === 'tel') return (deviceInfo.platform === 'ios' ? 'telprompt:' : 'tel:') + link;
  return type === 'mail' ? `mailto:${link}` : link;
}

async function open(url: string) {
  const opened = await openAddress(url);
  if (opened === 'opened') Logger.info('Interacted with hyperlink url', { opened, url });
  else console.warn('A link could not be opened', url, opened);
}

/** A link inside running text that dials, writes a mail or opens a page. */
export function HyperlinkText({
  url,
  onPress,
  color = colours.link,
  underlineColor = colours.link,
  style,
  ...rest
}: HyperlinkTextProps) {
  const press = (event: GestureResponderEvent) => {
    if (onPress) onPress(event);
    else if (url?.link) void open(addressOf(url));
  };
  return (
    <Text
      role="link"
      {...rest}
      selectable
      onPress={press}
      style={[
        { color, textDecorationColor: underlineColor },
        style,
        { textDecorationLine: 'underline', textDecorationStyle: 'solid' },
      ]}
    />
  );
}
