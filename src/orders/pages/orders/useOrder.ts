import { useEffect, useState } from 'react';
import { OrderDetailService } from '@/orders/orderDetailsService';
import type { OrderRecord, OrderTracking } from '@/orders/records';
import { showAlert } from '@/platform/device/alert';
import { Identity } from '@/platform/identity';

interface Replies {
  order?: OrderRecord;
  tracking?: OrderTracking;
  hasFailed?: boolean;
  isComplete?: boolean;
}

const service = new OrderDetailService();
const identity = new Identity();

/** An order and its tracking, each as soon as it has come. */
export function useOrder(code: string | undefined) {
  const [replies, setReplies] = useState<Replies>({});
  const [reloads, setReloads] = useState(0);

  useEffect(() => {
    if (!code) return;
    const isSameShopper = identity.remember();
    let isCurrent = true;
    const keep = (more: Replies) => {
      if (!isCurrent || !isSameShopper()) return;
      if (more.hasFailed) showAlert({ title: 'An error occurred' });
      setReplies((known) => ({ ...known, ...more }));
    };
    const fail = () => keep({ hasFailed: true });
    void Promise.all([
      service.getOrderDetails(code).then(({ data }) => data && keep({ order: { ...data, code } }), fail),
      service.getOrderTracking(code).then(({ data }) => data && keep({ tracking: data }), fail),
    ]).then(() => keep({ isComplete: true }));
    return () => {
      isCurrent = false;
    };
  }, [code, reloads]);

  return {
    order: replies.order,
    tracking: replies.tracking,
    hasFailed: !!replies.hasFailed,
    isLoading: !!code && !replies.isComplete,
    /** What was shown goes at once: it may ask for a payment that has been made. */
    reload: () => {
      setReplies({});
      setReloads((count) => count + 1);
    },
  };
}
