import { useState } from 'react';
import { cartService } from '@/cart/cartService';
import { eNavPages, openAboveHome } from '@/navigation/navigation';
import { OrderListServiceInstance } from '@/orders/orderListService';
import { orderService } from '@/orders/orderService';
import { useShopperChange } from '@/platform/api/userHooks';
import { useComponentMount } from '@/platform/appHooks';
import { Identity } from '@/platform/identity';
import { Icons } from '@/ui/icons/Icons';
import { colours } from '@/ui/theme';
import { toastService } from '@/ui/toast/toastService';

interface Reordering {
  /** The order that is on its way into the trolley. */
  orderToReorder?: string;
  hasFailed?: boolean;
  showReorderError?: boolean;
}

const identity = new Identity();

/** "Re-order" on a page. `isEnabledAtFirst` counts until the remote switch has answered. */
export function useReorder(navigation: { isFocused(): boolean }, isEnabledAtFirst: boolean) {
  const [enableReorder, setEnableReorder] = useState(isEnabledAtFirst);
  const [state, setState] = useState<Reordering>({});

  useComponentMount(() => {
    OrderListServiceInstance.getEnableReorder().then(setEnableReorder, () => undefined);
  });
  useShopperChange(() => setState({}));

  const handleReorder = async (code: string) => {
    const isWanted = identity.remember();
    setState({ orderToReorder: code });
    const isAdded = await orderService.reorder(code).then(
      () => true,
      () => false,
    );
    if (!isWanted()) return;
    // Also after a failure: the reply may be all that was lost.
    const loaded = cartService.loadCart();
    if (!isAdded) return setState({ hasFailed: true, showReorderError: true });
    await loaded;
    if (!isWanted()) return;
    setState({});
    toastService.notify({
      text: 'All items in this order added to trolley',
      icon: <Icons.CartCheck width={48} height={48} color={colours.selected} />,
      hapticSuccess: true,
    });
    // Who has gone on to something else stays there.
    if (navigation.isFocused()) openAboveHome({ name: eNavPages.CartPage });
  };

  return { ...state, enableReorder, handleReorder, dismissError: () => setState({ hasFailed: true }) };
}
