/** The shared widgets, for the gallery. Everything else imports a widget from its own file. */
export { Badge } from '@/ui/Badge';
export { CustomBottomSheet } from '@/ui/CustomBottomSheet';
export { DefaultImage } from '@/ui/DefaultImage';
export { Drawer } from '@/ui/Drawer';
export { GestureDrawer } from '@/ui/GestureDrawer';
export { HyperlinkText } from '@/ui/HyperlinkText';
export { IconButton } from '@/ui/IconButton';
export { SafestAreaView } from '@/ui/SafestAreaView';
export { Spacer, space } from '@/ui/Spacer';
export { AspectRatioSVGWrapper, FlexSVGWrapper } from '@/ui/SVGWrapper';
export { Text } from '@/ui/Text';
export { Textarea } from '@/ui/Textarea';
export { withSecurityScreen } from '@/ui/withSecurityScreen';
