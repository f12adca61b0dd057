import { Pressable, StyleSheet } from 'react-native';
import { drawerStackService } from '@/navigation/drawerStack';
import { navigateToCheckoutReview } from '@/navigation/navigation';
import type { ProductOrigin } from '@/product/productOrigin';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, radii } from '@/ui/theme';

/** How the shopper came to the product, in the names that the checkout's analytics have for it. */
export interface BuyNowOrigin extends Pick<
  ProductOrigin,
  | 'searchTerm'
  | 'search_type'
  | 'suggested'
  | 'overlayClickValue'
  | 'search_results_total'
  | 'search_dropdown_position'
  | 'search_dropdown_category'
  | 'module_type'
  | 'index'
  | 'list_name'
  | 'item_list_name'
  | 'source'
  | 'placement_id'
  | 'list_item_count'
  | 'carousal_position'
> {
  category?: string | null;
  categoryLevel?: string;
  categoryName?: string;
  p13n_strategy?: string;
  availablityDataForAnalytics?: object;
}

export interface BuyNowButtonProps extends BuyNowOrigin {
  productCode: string;
  quantity: number;
  enable: boolean;
}

declare module '@/navigation/routes' {
  interface RouteParams {
    /** With nothing, the trolley is bought. */
    CheckoutReview: { buyNow?: true } & Partial<Omit<BuyNowButtonProps, 'enable'>>;
  }
}

/** Buys one product on its own, without the trolley. */
export function BuyNowButton({ enable, ...order }: BuyNowButtonProps) {
  const buy = () => {
    drawerStackService.closeDrawer(false);
    navigateToCheckoutReview({ buyNow: true, ...order });
  };
  return (
    <Pressable
      onPress={buy}
      disabled={!enable}
      role="button"
      aria-label="Buy now"
      aria-disabled={!enable}
      hitSlop={2}
      style={({ pressed }) => [styles.button, !enable && styles.off, pressed && styles.pressed]}
    >
      <Icons.BuyNowFilled color={colours.surface} />
      <Text weight="700" style={styles.text}>
        Buy now
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    height: 40,
    paddingHorizontal: 20,
    borderRadius: radii.round,
    backgroundColor: colours.selected,
  },
  off: { backgroundColor: '#d7dbe2' },
  pressed: { opacity: 0.6 },
  text: { fontSize: 16, color: colours.surface },
});
