/** The shared widgets, for the gallery. Everything else imports a widget from its own file. */
export { Badge } from '@/ui/Badge';
export { Checkbox } from '@/ui/Checkbox';
export { CustomBottomSheet } from '@/ui/CustomBottomSheet';
export { DefaultImage } from '@/ui/DefaultImage';
export { Drawer } from '@/ui/Drawer';
export { Dropdown } from '@/ui/Dropdown';
export { FullscreenImage } from '@/ui/fullscreenImage/FullscreenImage';
export { GestureCard } from '@/ui/GestureCard';
export { GestureDrawer } from '@/ui/GestureDrawer';
export { GestureNotification } from '@/ui/GestureNotification';
export { HyperlinkText } from '@/ui/HyperlinkText';
export { IconButton } from '@/ui/IconButton';
export { InfoView } from '@/ui/InfoView';
export { InputView, KEYBOARDTYPE } from '@/ui/InputView';
export { Paginator } from '@/ui/Paginator';
export { QuantitySelector } from '@/ui/QuantitySelector';
export { SafestAreaView } from '@/ui/SafestAreaView';
export { SectionedPager } from '@/ui/SectionedPager';
export { SelectionView } from '@/ui/SelectionView';
export { Spacer, space } from '@/ui/Spacer';
export { AspectRatioSVGWrapper, FlexSVGWrapper } from '@/ui/SVGWrapper';
export { Text } from '@/ui/Text';
export { Textarea } from '@/ui/Textarea';
export { WarningView } from '@/ui/WarningView';
export { withSecurityScreen } from '@/ui/withSecurityScreen';

// Cards of the rooms that more than one page shows.
export { CouponCard } from '@/cart/CouponCard';
export { PriceSummary } from '@/cart/PriceSummary';
export { CheckoutGroup } from '@/checkout/CheckoutGroup';
export { BKWCard } from '@/product/BKWCard';
export { BKWCardBundle } from '@/product/BKWCardBundle';
export { BKWCartCard, getPrice } from '@/product/BKWCartCard';
export { ProductTile } from '@/product/ProductTile';
