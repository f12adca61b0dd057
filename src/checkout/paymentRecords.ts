import type { CheckoutFlowType } from '@/platform/analytics/events';

declare module '@/navigation/routes' {
  interface RouteParams {
    PaymentGateway: PaymentGatewayParams;
    OrderConfirmation: OrderConfirmationParams;
  }
}

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    view_payment_methods: { checkout_flow_type: CheckoutFlowType };
    select_payment_method: { method: string; checkout_flow_type: CheckoutFlowType };
    payment_retry: undefined;
    payment_retry_start: { transaction_id: string };
  }
}

export interface PaymentGatewayParams {
  /** The address of the provider's card page. */
  uri?: string;
  /** The order's code. */
  code?: string;
  /** The page lies on top of the one that asked to pay again. */
  retry?: boolean;
  checkout_flow_type: CheckoutFlowType;
}

export interface OrderConfirmationParams {
  /** Paid or failed; absent when nobody knows. */
  paymentStatus?: boolean;
  /** The order's code; absent when none was made. */
  code?: string;
  /** Why the payment failed. */
  reason?: string;
  checkout_flow_type: CheckoutFlowType;
  /** The trolley must be looked at before it can be ordered. */
  navigateToCart?: boolean;
}

/** A way to pay as the commerce platform sends it. */
export interface PaymentMode {
  code?: string;
  name?: string;
  icons?: string[];
}

export interface PaymentOption {
  value: string;
  label: string;
  imgs: string[];
}

/** What the shopper tapped. */
export type PaymentChoice = Pick<PaymentOption, 'value' | 'label'>;
