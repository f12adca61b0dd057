/** The shared widgets, for the gallery. Everything else imports a widget from its own file. */
export { Badge } from '@/ui/Badge';
export { Checkbox } from '@/ui/form/Checkbox';
export { CustomBottomSheet } from '@/ui/drawers/CustomBottomSheet';
export { DefaultImage } from '@/ui/DefaultImage';
export { Drawer } from '@/ui/drawers/Drawer';
export { Dropdown } from '@/ui/form/Dropdown';
export { FullscreenImage } from '@/ui/fullscreenImage/FullscreenImage';
export { GestureCard } from '@/ui/gestures/GestureCard';
export { GestureDrawer } from '@/ui/drawers/GestureDrawer';
export { GestureNotification } from '@/ui/gestures/GestureNotification';
export { HyperlinkText } from '@/ui/HyperlinkText';
export { IconButton } from '@/ui/IconButton';
export { InfoView } from '@/ui/InfoView';
export { InputView, KEYBOARDTYPE } from '@/ui/form/InputView';
export { Paginator } from '@/ui/Paginator';
export { QuantitySelector } from '@/ui/form/QuantitySelector';
export { SafestAreaView } from '@/ui/SafestAreaView';
export { SectionedPager } from '@/ui/SectionedPager';
export { SelectionView } from '@/ui/form/SelectionView';
export { Spacer, space } from '@/ui/Spacer';
export { AspectRatioSVGWrapper, FlexSVGWrapper } from '@/ui/SVGWrapper';
export { Text } from '@/ui/Text';
export { Textarea } from '@/ui/form/Textarea';
export { WarningView } from '@/ui/WarningView';
export { withSecurityScreen } from '@/ui/withSecurityScreen';

// Cards of the rooms that more than one page shows.
export { CouponCard } from '@/cart/CouponCard';
export { PriceSummary } from '@/cart/PriceSummary';
export { CheckoutGroup } from '@/ui/CheckoutGroup';
export { BKWCard } from '@/product/BKWCard';
export { BKWCardBundle } from '@/product/BKWCardBundle';
export { BKWCartCard, getPrice } from '@/product/BKWCartCard';
export { ProductTile } from '@/product/ProductTile';
