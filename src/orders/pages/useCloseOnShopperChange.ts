import { drawerStackService } from '@/navigation/drawerStack';
import { closePages } from '@/navigation/pageSteps';
import { useShopperChange } from '@/platform/api/userHooks';

/** For a page about one shopper's order: wherever it lies, it closes with its drawer when that shopper goes. */
export function useCloseOnShopperChange(navigation: Parameters<typeof closePages>[0] & { isFocused(): boolean }): void {
  useShopperChange(() => {
    if (navigation.isFocused()) drawerStackService.closeDrawer();
    closePages(navigation);
  });
}
