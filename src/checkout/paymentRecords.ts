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
