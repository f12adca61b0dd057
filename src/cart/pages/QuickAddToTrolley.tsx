import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { drawerStackService } from '@/navigation/drawerStack';
import { navigateToSignIn } from '@/navigation/navigation';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { authInstance } from '@/platform/api/clients';
import { FeatureFlagStore } from '@/platform/featureFlags';
import { Logger } from '@/platform/log/logger';
import { useFlag } from '@/platform/useFlag';
import { factsOfItem, factsOfProduct, type ProductFacts, stockStatusOf } from '@/product/productFacts';
import { openProduct, type QuickAddParameters } from '@/product/productOrigin';
import { searchContextOf, tellOfAddedProduct, trolleyItemOf } from '@/product/productPageAnalytics';
import { productService } from '@/product/productService';
import { showFailedAdd, toastAddedToTrolley } from '@/product/productToasts';
import type { ProductSummary } from '@/product/productSummary';
import { inStock, sashTextOf } from '@/product/tileRules';
import { Button } from '@/ui/Button';
import { Text } from '@/ui/Text';
import { colours, radii, textSizes } from '@/ui/theme';
import { useHeart } from '@/wishlist/useHeart';
import { wishlistService } from '@/wishlist/wishlistService';
import { cartService } from '../cartService';
import { TrolleyUpdate } from '../trolleyRefresh';
import { QuickAddProductCard } from './QuickAddProductCard';

const PAGE = 'QuickAddToTrolleyDrawer';

interface QuickAddProps {
  route: { params: QuickAddParameters };
}

/** Puts a product of a list into the trolley without leaving the list. */
export default function QuickAddToTrolley({ route: { params } }: QuickAddProps) {
  // A link can name the drawer without a product.
  return params?.item ? <QuickAdd {...params} key={params.item.code} /> : null;
}

function QuickAdd({ item, ...origin }: QuickAddParameters) {
  const { ga } = origin;
  const [quantity, setQuantity] = useState(1);
  const [isAdding, setIsAdding] = useState(false);
  const [isWishlistBusy, setIsWishlistBusy] = useState(false);
  const [isInWishlist, showHeart] = useHeart(item.code);
  const intelligent = useFlag('isIntelligentSashEnabled');
  /** What analytics hear of the product; the add does not wait for it. */
  const facts = useRef<ProductFacts>(undefined);
  const isShown = useRef(true);

  const price = item.price?.value;
  const isAvailable = inStock(item);
  const total = price === undefined ? '' : (price * quantity).toFixed(2);

  useEffect(() => {
    isShown.current = true;
    firebaseAnalytics.setPage(ga?.page || PAGE, ga?.screen_name || `${PAGE}: ${item.name ?? ''}`);
    if (item.code) void factsFor(item.code, origin).then((found) => (facts.current = found));
    return () => {
      isShown.current = false;
    };
    // The drawer is built anew for each product.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, []);

  const closeDrawer = () => {
    // The shopper may have gone on to another drawer while the add was on its way.
    if (isShown.current) drawerStackService.closeDrawer();
  };

  const add = async () => {
    if (!item.shopable) return;
    setIsAdding(true);
    const { search_term, search_type } = searchContextOf(origin);
    try {
      await cartService.addItemToCart([{ productCode: item.code, quantity }], {
        search_term,
        search_type,
        module_type: origin.module_type,
        index: origin.index,
        cb: ({ code: cartCode }) =>
          tellOfAddedProduct({
            facts: facts.current,
            origin,
            quantity,
            total: Number(((facts.current?.price ?? 0) * quantity).toFixed(2)),
            cartCode,
            pageType: origin.page_type,
          }),
      });
      closeDrawer();
      TrolleyUpdate.getInstance().shouldRefresh(true);
      toastAddedToTrolley();
    } catch (error) {
      closeDrawer();
      showFailedAdd(error);
    }
    setIsAdding(false);
  };

  const addToWishlist = () =>
    wishlistService.addProductToWishlist({ price, search_term: searchContextOf(origin).search_term }, item.code);

  const moveToWishList = async () => {
    if (authInstance.isGuest) {
      drawerStackService.closeDrawer();
      navigateToSignIn({
        action: async () => {
          await wishlistService.fetchWishlists().catch(() => null);
          if (item.code && !wishlistService.isProductInWishlist(item.code))
            await addToWishlist().catch(() => undefined);
        },
      });
      return;
    }
    setIsWishlistBusy(true);
    const isHeld = wishlistService.isProductInWishlist(item.code);
    showHeart(!isHeld);
    const change = isHeld ? wishlistService.removeProductFromWishlist(item.code) : addToWishlist();
    await change.catch(() => showHeart());
    setIsWishlistBusy(false);
  };

  const showMore = () => {
    const { item_list_name, item_list_id, source, strategy_id, placement_id, list_item_count, list_name } = origin;
    const { searchTerm, suggested, index, overlayClickValue, search_type, module_type, category } = origin;
    drawerStackService.closeDrawer();
    openProduct({
      productCode: item.code,
      name: item.name,
      ...{ searchTerm, suggested, index, overlayClickValue, search_type, module_type, category },
      ...{ item_list_name, item_list_id, source, strategy_id, placement_id, list_item_count, list_name },
      ga: { screen_name: item.name },
      availabilityDataForAnalytics: origin.availabilityDataForAnalytics,
    });
  };

  return (
    <View style={styles.page}>
      <Text weight="700" role="heading" style={styles.title}>
        Add to trolley
      </Text>
      <QuickAddProductCard
        sashText={sashTextOf(item, intelligent)}
        sashColor={item.sashOverlay?.sashColour}
        productImage={pictureOf(item)}
        formattedProductName={item.formattedProductName ?? ''}
        productPrice={price}
        quantity={1}
        disabled={isAdding || !isAvailable}
        moveToWishList={() => void moveToWishList()}
        updateQuantity={setQuantity}
        loadingWishlist={isWishlistBusy}
        isInWishlist={isInWishlist}
      />
      <Button look="text" text="Show more about this product.." onPress={showMore} textStyle={styles.more} />
      <AddButton
        total={price ? total : 'N/A'}
        isBusy={isAdding}
        isOff={!isAvailable || price === undefined}
        onPress={() => void add()}
      />
    </View>
  );
}

interface AddButtonProps {
  total: string;
  isBusy: boolean;
  isOff: boolean;
  onPress: () => void;
}

function AddButton({ total, isBusy, isOff, onPress }: AddButtonProps) {
  return (
    <Pressable
      onPress={onPress}
      disabled={isBusy || isOff}
      role="button"
      aria-label={`Add to trolley, R ${total}`}
      aria-busy={isBusy}
      aria-disabled={isBusy || isOff}
      style={({ pressed }) => [styles.add, (isBusy || isOff) && styles.addOff, pressed && styles.pressed]}
    >
      {isBusy ? (
        <ActivityIndicator size="small" color={colours.text} style={styles.spinner} />
      ) : (
        <>
          <Text weight="700" style={styles.addText}>
            Add to trolley
          </Text>
          <Text weight="700" style={styles.addText}>
            R {total}
          </Text>
        </>
      )}
    </Pressable>
  );
}

/** Lists bring the small picture first and the one that they show last. */
const pictureOf = ({ images }: ProductSummary) => images?.at(-1)?.url;

async function factsFor(code: string, origin: Omit<QuickAddParameters, 'item'>): Promise<ProductFacts | undefined> {
  const flags = FeatureFlagStore.getInstance();
  try {
    if (flags.isBffQuickAddToTrolleyEnabled()) {
      const { data } = await productService.getProductNqry(code);
      const item = data?.items?.[0];
      return item ? factsOfItem(item, flags.isIntelligentSashEnabled()) : undefined;
    }
    const facts = factsOfProduct(await productService.getProduct(code));
    firebaseAnalytics.logViewItem({
      currency: 'ZAR',
      value: facts.price || 0,
      ...searchContextOf(origin),
      search_results_total: origin.search_results_total,
      item_stock_status: stockStatusOf(facts),
      items: [trolleyItemOf(facts, origin, 1)],
    });
    return facts;
  } catch (error) {
    Logger.info('issue in new PDP API call', error);
    return undefined;
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: 20, paddingBottom: 20, gap: 8, backgroundColor: colours.surface },
  title: { marginBottom: 4, fontSize: textSizes.heading, color: colours.text },
  more: { fontSize: textSizes.body },
  add: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 50,
    paddingHorizontal: 24,
    borderRadius: radii.round,
    backgroundColor: colours.primary,
  },
  addOff: { backgroundColor: '#dfe3e8' },
  pressed: { opacity: 0.6 },
  spinner: { flex: 1 },
  addText: { fontSize: 18, color: colours.text },
});
