import { useFocusEffect } from '@react-navigation/native';
import { useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { drawerStackService } from '@/navigation/drawerStack';
import type { PageProps } from '@/navigation/navigation';
import { closePages } from '@/navigation/pageSteps';
import { resumeCheckout } from '@/cart/cartConfig';
import { cartService } from '@/cart/cartService';
import { usePageTitle } from '@/navigation/usePageTitle';
import { firstServerError } from '@/platform/api/failure';
import { useComponentMount } from '@/platform/appHooks';
import { colours, spacing } from '@/ui/theme';
import { BKWCard } from '@/product/BKWCard';
import { BKWCardBundle, setShopable } from '@/product/BKWCardBundle';
import { isDealReady, isFixedBundle, updateBundle, updateQuantity } from '@/product/bundle/dealArithmetic';
import { DealEditor, type EditOutcome } from '@/product/bundle/dealEditor';
import { type DealPageParameters, extractPromo, type LoadedDeals, loadDeals } from '@/product/bundle/loadDeals';
import type { BulkwiseDeal } from '@/product/bundle/records';
import { showFailedAdd, toastUpdatedTrolley } from '@/product/productToasts';
import { tellAdded, tellRefusedAdd, tellTrouble } from '../dealMessages';
import { DealButton, DealProgress, DealTabs } from './dealWidgets';
import { TrolleyButton } from '../Footer';
import { useParametersCount } from '@/navigation/useParametersCount';

declare module '@/navigation/routes' {
  interface RouteParams {
    BKW: DealPageParameters;
  }
}

/** "Bulkwise" deals: of a product, to put one together, or one of the trolley, to change it. */
export default function BKWPage({ route, navigation }: PageProps<'BKW'>) {
  usePageTitle('Bulkwise deals');
  // Opened again with another product or deal, the page begins anew.
  return <Deals key={useParametersCount(route.params)} params={route.params} navigation={navigation} />;
}

interface DealsProps extends Pick<PageProps<'BKW'>, 'navigation'> {
  params: DealPageParameters;
}

function Deals({ params, navigation }: DealsProps) {
  const [{ deals, source, promotionName }, setLoaded] = useState<LoadedDeals>({ deals: [], source: 'commerce' });
  const [isFetchingProduct, setFetching] = useState(true);
  const [selected, setSelected] = useState(0);
  /** Each press of a tab draws its cards afresh, so that they start from what is chosen there. */
  const [tabPresses, setTabPresses] = useState(0);
  const [isBusy, setBusy] = useState(false);
  const [editor] = useState(() => new DealEditor(params.entries ?? [], params.dealCode));

  useComponentMount(() => {
    let isOpen = true;
    loadDeals(params)
      .then(
        (loaded) => {
          if (!isOpen) return;
          if (loaded.deals[0]) extractPromo(loaded.deals[0]);
          setLoaded(loaded);
        },
        () => isOpen && closePages(navigation),
      )
      .finally(() => isOpen && setFetching(false));
    return () => {
      isOpen = false;
    };
  });
  useFocusEffect(resumeCheckout);

  if (isFetchingProduct) {
    return (
      <View style={styles.loading}>
        <ActivityIndicator size="large" color={colours.text} aria-label="Loading deals" />
      </View>
    );
  }

  const deal = deals[selected];
  const isBundle = !!deal && isFixedBundle(deal);
  const isBundleProductNotShopable = isBundle && !setShopable(deal.products);

  const change = (changed: (deal: BulkwiseDeal) => BulkwiseDeal) =>
    setLoaded((loaded) => ({
      ...loaded,
      deals: loaded.deals.map((each, index) => (index === selected ? changed(each) : each)),
    }));

  const BundleQuantity = (dealCount: number) => change((before) => updateBundle({ ...before, dealCount }, source));

  const select = (index: number) => {
    if (deals[index]) extractPromo(deals[index]);
    setSelected(index);
    setTabPresses((presses) => presses + 1);
  };

  const addToCart = async (chosen: BulkwiseDeal) => {
    const lines = chosen.products.flatMap(({ code, addQty = 0 }) =>
      addQty > 0 ? [{ productCode: code, quantity: addQty }] : [],
    );
    const analytics = {
      addToCartType: 'bulkwise',
      promotion_id: chosen.code,
      promotion_name: chosen.promotionType,
    } as const;
    await cartService.addItemToCart(lines, undefined, analytics, promotionName).then(tellAdded, tellRefusedAdd);
  };

  const editCart = async (chosen: BulkwiseDeal) => {
    tellEdited(await editor.update(chosen));
    await editor.reload();
  };

  const press = async () => {
    if (!deal) return;
    setBusy(true);
    await (params.flag ? editCart(deal) : addToCart(deal));
    setBusy(false);
  };

  const openTrolley = () => {
    const close = () => drawerStackService.closeDrawer();
    drawerStackService.openDrawer('CartDrawer', {
      navigation,
      embedded: true,
      bkw: true,
      onAddressRequestClose: close,
      onNav: close,
      onCloseTrolley: close,
    });
  };

  return (
    <View style={styles.page}>
      <DealTabs deals={deals} selected={selected} onSelect={select} />
      <DealProgress deal={deal} />
      <ScrollView key={tabPresses} contentContainerStyle={styles.products}>
        {deal && isBundle && <BKWCardBundle deal={deal} updateBundle={BundleQuantity} />}
        {!isBundle &&
          deal?.products.map((product, index) => (
            <BKWCard
              key={product.code}
              image={product.images?.[0]?.url}
              formattedName={product.formattedProductName}
              shopable={product.shopable}
              stockLimit={product.restrictedOrderQtyCustomer}
              index={index}
              quantity={product.addQty}
              updateQuantity={(place, quantity) => change((before) => updateQuantity(before, place, quantity))}
            />
          ))}
      </ScrollView>
      <View style={styles.bar}>
        <TrolleyButton onPress={openTrolley} />
        <DealButton
          isUpdate={!!params.flag}
          value={deal?.addValue}
          isReady={!!deal && isDealReady(deal) && !isBundleProductNotShopable}
          isBusy={isBusy}
          onPress={() => void press()}
        />
      </View>
    </View>
  );
}

function tellEdited(outcome: EditOutcome) {
  switch (outcome.kind) {
    case 'updated':
      return toastUpdatedTrolley();
    case 'added':
      return tellAdded(outcome.reply);
    case 'add refused':
      return outcome.isAlone && firstServerError(outcome.error)
        ? showFailedAdd(outcome.error)
        : tellRefusedAdd(outcome.error);
    case 'trolley unknown':
      return tellTrouble();
    case 'failed':
      // The trolley's service passes on what the shop says, and is silent where there is nothing to pass on.
      if (outcome.error && !firstServerError(outcome.error)) tellTrouble();
  }
}

const BAR = 88;

const styles = StyleSheet.create({
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: colours.surface },
  page: { flex: 1, backgroundColor: colours.page },
  products: { gap: spacing.m, padding: spacing.l, paddingBottom: BAR + spacing.l },
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: BAR,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 20,
    backgroundColor: colours.surface,
    boxShadow: '0 -2px 8px rgba(0, 0, 0, 0.08)',
  },
});
