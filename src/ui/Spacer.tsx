import type { ReactNode } from 'react';
import { View } from 'react-native';

export const space = [0, 4, 16, 32, 64] as const;

const MARGINS = { top: 'marginTop', left: 'marginLeft', right: 'marginRight', bottom: 'marginBottom' } as const;
const SIZES = { small: space[1], medium: space[2], large: space[3], xlarge: space[4] } as const;

interface SpacerProps {
  position?: keyof typeof MARGINS;
  size?: keyof typeof SIZES;
  children?: ReactNode;
}

export function Spacer({ position = 'top', size = 'small', children }: SpacerProps) {
  return <View style={{ [MARGINS[position]]: SIZES[size] }}>{children}</View>;
}
