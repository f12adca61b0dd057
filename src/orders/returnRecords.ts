import type { Money } from '@/platform/money';
import type { DropdownItem } from '@/ui/form/Dropdown';
import type { OrderHistoryRow } from './orderListService';

export type QuestionUpdateType = 'OPENED' | 'ORIGINAL_PACKAGING' | 'USED_ITEM' | 'CONFIRM_PACKAGING';

/** Which part of a return request a post changes. */
export type ReturnUpdateType =
  | 'ENTRIES'
  | 'REASON'
  | 'RESOLUTION'
  | 'NOTES'
  | 'FILE_UPLOAD'
  | QuestionUpdateType
  | 'PICKUP_DATE'
  | 'FULL_NAME'
  | 'CONTACT_NUMBER'
  | 'COLLECTION_ADDRESS'
  | 'EMAIL';

type AnswerField = 'opened' | 'originalPackaging' | 'usedItem' | 'packageItemForCourier';
type Answers = Partial<Record<AnswerField, boolean>>;

// What is sent.

export interface EntryChange extends Answers {
  entryNumber: number;
  quantity?: number;
  /** The ordered quantity. */
  maxQuantity?: number;
  returnReason?: string;
  returnResolution?: string;
  notes?: string;
}

export interface ReturnFile {
  fileName: string;
  realFileName: string;
  /** Base64, without a "data:" head. */
  encodedImageString?: string;
  mimeType?: string;
}

export interface EntriesBody {
  /** The order's code. */
  order: string;
  orderEntries: EntryChange[];
  files?: ReturnFile[];
}

// What the commerce platform answers.

export interface ReturnsListReply {
  entries: OrderHistoryRow[];
  pagination: { totalPages?: number };
}

export interface OrderedEntry {
  entryNumber: number;
  quantity: number;
  totalPrice?: Partial<Money>;
  product: {
    code: string;
    name?: string;
    brandName?: string;
    images?: { url?: string }[];
    price?: Partial<Money>;
    productCategoryLevels?: { categorylevel?: string; name?: string }[];
  };
  nonReturnableReasons?: { reasonShortDescription?: string; reasonLongDescription?: string; colour?: string }[];
}

export interface ReturnEntriesReply {
  orderCode?: string;
  orderData: { created: string; totalPrice?: Partial<Money>; statusFriendly?: string };
  selectedReturnEntries?: { product?: { code?: string } }[];
  returnableEntries?: OrderedEntry[];
  nonReturnableEntries?: OrderedEntry[];
}

export interface ReturnEntry extends Answers {
  orderEntry: OrderedEntry;
  expectedQuantity?: number;
  returnReason?: string;
  returnResolution?: string;
  reasonNotValidMessage?: string;
  isImageRequiredForReason?: boolean;
  images?: { url?: string }[];
  /** Whether the check of the photos fails, then whether that of the packaging does. */
  validateAdditionalInfoMap?: { value?: boolean }[];
  notes?: string;
  notOpenedMessage?: string;
  originalPackagingMessage?: string;
  usedItemMessage?: string;
  packageCourierMessage?: string;
  productPackageErrorMessage?: string;
}

export interface ReturnRequestReply {
  returnReasons?: DropdownItem[];
  returnResolutions?: DropdownItem[];
  returnEntries: ReturnEntry[];
}

export interface ReturnCollectionInfo {
  collectionAddresses: { addressId?: string; addressName?: string; defaultAddress?: boolean }[];
  returnRequestData?: {
    customerEmailAddress?: string;
    fullName?: string;
    contactNumber?: string;
    returnPickUpDate?: string;
    order?: { user?: { uid?: string; name?: string } };
  };
  eligibleReturnFromDate?: string;
}

// What the pages show.

export interface ReturnOrderItem {
  image: string;
  name: string;
  price: string;
  quantity: number;
  /** It is in the return request. */
  state: boolean;
  entry: number;
  nonReturnable?: { reason?: string; color?: string };
}

export interface ReturnOrderDetails {
  code: string;
  date: string;
  price: string;
  status: string;
  /** Those that can be returned come first. */
  items: ReturnOrderItem[];
}

/** A yes/no question of an entry. */
export interface ReturnValidation {
  /** The field that carries the answer. */
  id: AnswerField;
  message: string;
  value: boolean;
  update: QuestionUpdateType;
  /** Its answer is being saved. */
  busy: boolean;
  error?: string;
}

export interface ReturnEntryView {
  code: string;
  image: string;
  name: string;
  /** Of one unit. */
  price: string;
  price_value?: number;
  /** Ordered: the most that can be returned. */
  quantity: number;
  selectedQuantity: number;
  requirePackaging: boolean;
  returnReason?: string;
  returnResolution?: string;
  invalidReasonMsg?: string;
  validations: ReturnValidation[];
  imagesRequired: boolean;
  images: string[];
  imageHasError: boolean;
  packageHasError: boolean;
  notes: string;
  entry: number;
  total: number;
  brand?: string;
  category: string;
  category_2: string;
  category_3: string;
  category_4: string;
}

export interface ReturnRequest {
  returnReasons: DropdownItem[];
  returnResolutions: DropdownItem[];
  /** Empty when nothing is left to edit. */
  returnEntries: ReturnEntryView[];
}
