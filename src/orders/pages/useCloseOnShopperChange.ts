import { closePages } from '@/navigation/pageSteps';
import { useShopperChange } from '@/platform/api/userHooks';

/** For a page about one shopper's order: it closes when that shopper goes, wherever in the stack it lies. */
export function useCloseOnShopperChange(navigation: Parameters<typeof closePages>[0]): void {
  useShopperChange(() => closePages(navigation));
}
