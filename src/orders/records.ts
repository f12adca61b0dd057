import type { Money } from '@/platform/money';
import type { CommerceProduct } from '@/product/records';

declare module '@/navigation/routes' {
  interface RouteParams {
    OrderList: { tracking?: boolean; code?: string; consignment?: string };
    /** `consignment`: the one whose tracking opens at once. */
    OrderDetails: { code: string; consignment?: string; canShowNotificationSetup?: boolean };
    ReturnsList: { tracking?: boolean };
    ReturnsEntry: { code: string };
    ReturnsDetails: { order?: string };
  }
}

/** An order in the list of orders or in that of returns. */
export interface OrderRow {
  amount: number;
  code: string;
  date: string;
  /** Made readable for the shopper. */
  status: string;
  /** As the platform sent it. */
  statusValue: string;
  isRetryAllowed?: boolean;
  returnable?: boolean;
}

export interface OrderSummary extends OrderRow {
  /** One picture and one product code for each entry, in the same order. */
  images: string[];
  productCodes: string[];
}

export interface ConsignmentEntry {
  quantity: number;
  orderEntry: {
    quantity?: number;
    totalPrice?: Money;
    product: CommerceProduct & { tradingType?: string };
  };
}

export interface TrackingStep {
  key: string;
  value: string;
}

/** The step it belongs to, and a further field whose name the platform chooses. */
export type TrackingProgressDetail = Record<string, string | undefined>;

export interface DeliveryGroup {
  consignmentCode?: string;
  selectedFufilmentMode?: string;
  statusCode?: string;
  statusFriendly?: string;
  entries?: ConsignmentEntry[];
  trackingAvailable?: boolean;
  trackingProgressStepsList?: TrackingStep[];
  trackingProgressDetails?: TrackingProgressDetail[];
  trackingProgressStep?: string;
  /** Units in the group, added in the app. */
  qty?: number;
}

export interface OrderConsignment {
  code?: string;
  status?: string;
  estimatedFulfilmentDescription?: string;
  entries?: ConsignmentEntry[];
  deliveryGroups?: DeliveryGroup[];
}

export interface OrderRecord {
  code: string;
  status?: string;
  statusFriendly?: string;
  created?: string;
  paymentCutoffDate?: string;
  isRetryAllowed?: boolean;
  totalPrice?: Money;
  totalSavings?: Money;
  deliveryCost?: Money;
  fufilmentModes?: string;
  consignments?: OrderConsignment[];
  deliveryGroups?: DeliveryGroup[];
}

export interface OrderTracking {
  deliveryGroups?: DeliveryGroup[];
}
