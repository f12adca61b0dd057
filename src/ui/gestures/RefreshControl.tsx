import { RefreshControl as ToolkitRefreshControl } from 'react-native';
import type { RefreshControlProps } from './refreshControlProps';
import { colours } from '../theme';

/** The list itself adds what the toolkit's control needs of it (its style, on Android its scroll view). */
export function RefreshControl(props: RefreshControlProps) {
  return <ToolkitRefreshControl colors={[colours.text]} tintColor={colours.text} {...props} />;
}
