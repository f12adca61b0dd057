import type { CheckoutFlowType } from '@/platform/analytics/events';

declare module '@/navigation/routes' {
  interface RouteParams {
    PaymentGateway: { checkout_flow_type?: CheckoutFlowType };
    OrderConfirmation: { checkout_flow_type?: CheckoutFlowType };
  }
}

/** A way to pay as the commerce platform sends it. */
export interface PaymentMode {
  code: string;
  name: string;
  icons?: string[];
}

export interface PaymentOption {
  value: string;
  label: string;
  imgs: string[];
}
