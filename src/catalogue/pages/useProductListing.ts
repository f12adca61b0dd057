import { StackActions, useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { eNavPages } from '@/navigation/routes';
import { resumeCheckout } from '@/cart/cartConfig';
import { usePageTitle } from '@/navigation/usePageTitle';
import { useComponentMount } from '@/platform/appHooks';
import { useBackKey } from '@/platform/device/backKey';
import { useSubject } from '@/platform/useSubject';
import type { ProductListRouteParams } from '../listingRoute';
import { ProductListing } from '../productListing';
import { searchService } from '../searchService';

/** What both pages with a list are given. */
interface ListingPage {
  route: { key: string; params?: ProductListRouteParams };
  navigation: {
    dispatch: (action: ReturnType<typeof StackActions.replace> & { source: string; target: string }) => void;
    getState: () => { key: string };
  };
}

type Options = Omit<ConstructorParameters<typeof ProductListing>[1], 'onRedirect'>;

/** What the search bar shows above a list. */
function tellSearchBar({ searchTerm, isSearch, title, typed, isRedirect }: ProductListRouteParams) {
  const term = searchTerm || (isSearch && title) || typed;
  if (term) searchService.setSearchTerm(term);
  else if (!isRedirect) searchService.clearSearch();
}

/** The list of a page, from its first products to the page's end. */
export function useProductListing({ route, navigation }: ListingPage, options: Options = {}) {
  const [listing] = useState(
    () =>
      new ProductListing(route.params ?? {}, {
        ...options,
        onRedirect: (params) =>
          navigation.dispatch({
            ...StackActions.replace(eNavPages.PLP, params),
            source: route.key,
            target: navigation.getState().key,
          }),
      }),
  );
  const state = useSubject(listing.state$);

  useFocusEffect(
    useCallback(() => {
      tellSearchBar(route.params ?? {});
      resumeCheckout();
      listing.tellFocus();
      // The search bar stays within reach above the filters. Left open below another page, they would take its back key.
      return () => listing.applyFilter();
    }, [route.params, listing]),
  );
  useComponentMount(() => {
    void listing.loadInitialData();
    return () => listing.close();
  });
  usePageTitle(state.title);
  useBackKey(() => {
    listing.cancelFilter();
    return true;
  }, state.isFilterDrawerOpen);

  return { listing, state };
}
