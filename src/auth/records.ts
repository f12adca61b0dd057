/** What the calls for one-time PINs answer, those for signing in and those for a forgotten password. */
export interface OtpResponse {
  status?: string;
  message?: string;
  /** The number's last digits. */
  registeredMaskedMobileNo?: string;
  /** Of the account whose password is to be reset. */
  emailId?: string;
  /** Authorises the new password. */
  secureToken?: string;
}

/** Whether an e-mail address has an account, or may be used for one. */
export interface EmailResponse {
  status?: string;
  statusCode?: string;
  message?: string;
}

export interface RegistrationRequest {
  emailId: string;
  firstName: string;
  lastName: string;
  /** Year/month/day; empty where the form doesn't ask for it. */
  birthDate: string;
  password: string;
  titleCode: string;
  /** Ten digits. */
  phoneNumber: string;
  emailNotification: boolean;
  phoneNotification: boolean;
  smsNotification: boolean;
  /** Asks for a new store card whatever cards there are. */
  forceRegistration: boolean;
}

/** The customer as registration knows them. */
export type RegisteredCustomer = Pick<
  RegistrationRequest,
  'emailId' | 'firstName' | 'lastName' | 'phoneNumber' | 'titleCode' | 'birthDate'
>;

export interface RegistrationResponse {
  /** "ACCESS_TOKEN": signed in. "CUSTOMER_CARD_DETAILS": the customer has store cards already. */
  statusCode?: string;
  status?: string;
  message?: string;
  response?: {
    cardDetails?: {
      userInfo?: RegisteredCustomer;
      customerDataList?: { customerCards?: CustomerCard[] };
    };
    insufficientInfo?: { errorFields?: { entry?: { key?: string; value?: string }[] } };
  };
}

/** A store card that registration found for the customer's details. */
export interface CustomerCard {
  cardNumber: string;
  firstName?: string;
  lastName?: string;
  /** A consumer's card or a business's. */
  entity: 'B2C' | 'B2B' | (string & {});
  /** False for a blocked card. */
  canSelect: boolean;
  /** With both of these the card has an online profile already. */
  registeredProfileExists?: boolean;
  profileExists?: boolean;
  /** Where a PIN for this card goes: an address of its own, and whether to e-mail, cell phone or both. */
  otpEmail?: string;
  otpIndicator?: OtpIndicator;
}

export type OtpIndicator = 'E' | 'C' | 'B';

export interface SignInParams {
  /** In place of the first step's heading and explanation. */
  title?: string;
  subtitle?: string;
  /** Finishes what the guest was about to do, once they are signed in. */
  action?: () => void;
  /** Opened over a page that only shoppers may see: who turns back leaves that one too. */
  isPage?: boolean;
}

export interface SignInOtpParams {
  email: string;
  registeredMaskedMobileNo?: string;
  /** Back to the password, and back to the e-mail address. */
  onReturn: (isAsked: boolean) => void;
  onChange: (isAsked: boolean) => void;
}

/** The password goes its own way: see `newPassword.ts`. */
export interface LinkCardParams {
  customerCards: CustomerCard[];
  customerDetails: RegisteredCustomer;
  /** The choice about specials and deals. */
  notificationFlag: boolean;
  emailId: string;
  phoneNumber: string;
}

export interface ForgotPasswordParams {
  /** The step shown first: 0 the choice of channel, 1 the PIN, 3 the end. */
  activePage?: 0 | 1 | 3;
  email?: string;
  cardNumber?: string;
  isFromLogin?: boolean;
  /** The PIN links a store card to a new profile. */
  isFromLinkFlow?: boolean;
  message?: string;
  phoneNumber?: string;
  otpIndicator?: OtpIndicator;
  dateOfBirth?: string;
  titleCode?: string;
  firstName?: string;
  lastName?: string;
  notificationFlag?: boolean;
}

declare module '@/navigation/routes' {
  interface RouteParams {
    SignIn: SignInParams;
    SigninOtpPage: SignInOtpParams;
    Register: undefined;
    LinkCard: LinkCardParams;
    ForgotPassword: ForgotPasswordParams;
  }
}
