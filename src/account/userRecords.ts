/** The signed-in shopper. */
export interface UserInfo {
  uid: string;
  customerId?: string;
  name?: string;
  firstName?: string;
  lastName?: string;
  titleCode?: string;
  mobileNumber?: string;
  idNumber?: string;
  dateOfBirth?: string;
  formattedDOB?: string;
  language?: { name?: string };
}

export type EditableUserInfo = Pick<
  UserInfo,
  'firstName' | 'lastName' | 'mobileNumber' | 'titleCode' | 'uid' | 'idNumber' | 'dateOfBirth'
>;

/** A flag that is missing is off. */
export interface CommunicationPreferences {
  optInEmail?: boolean;
  optInPhone?: boolean;
  optInSms?: boolean;
  newsletterDailyDeals?: boolean;
  newsletterWeeklyDeals?: boolean;
  /** Beverages, liquor and tobacco. */
  shoppingInterest01?: boolean;
  /** Electronics and computers. */
  shoppingInterest02?: boolean;
  /** Home and gardening. */
  shoppingInterest03?: boolean;
  /** Sport, outdoor and travel. */
  shoppingInterest04?: boolean;
  emailId?: string;
  phoneNumber?: string;
}
