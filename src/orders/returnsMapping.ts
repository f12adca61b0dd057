import { SupportContact } from '@/help/supportContact';
import { FeatureFlagStore } from '@/platform/featureFlags';
import { orderDate } from './orderDate';
import { OrderListMappingService } from './orderListService';
import type { OrderRow } from './records';
import type {
  OrderedEntry,
  ReturnEntriesReply,
  ReturnEntry,
  ReturnEntryView,
  ReturnOrderDetails,
  ReturnOrderItem,
  ReturnRequest,
  ReturnRequestReply,
  ReturnsListReply,
  ReturnValidation,
} from './returnRecords';

/** In the order in which they are asked. */
const QUESTIONS = [
  ['opened', 'notOpenedMessage', 'OPENED'],
  ['originalPackaging', 'originalPackagingMessage', 'ORIGINAL_PACKAGING'],
  ['usedItem', 'usedItemMessage', 'USED_ITEM'],
  ['packageItemForCourier', 'packageCourierMessage', 'CONFIRM_PACKAGING'],
] as const;

const WITHOUT_REASON = {
  reason: `This order/item cannot be returned. WhatsApp us on ${SupportContact.whatsApp} if you have any questions`,
  color: '#D48633',
};

/** Turns the replies about returns into what the pages show. Throws where a reply lacks its main part. */
export class ReturnsMapService {
  private readonly orders = new OrderListMappingService();

  list({ entries, pagination }: ReturnsListReply): { returnList: OrderRow[]; maxPage?: number } {
    return { returnList: entries.map((order) => this.orders.row(order)), maxPage: pagination.totalPages };
  }

  entries(reply: ReturnEntriesReply, order: string): ReturnOrderDetails {
    const { orderData, selectedReturnEntries = [], returnableEntries = [], nonReturnableEntries = [] } = reply;
    const itemOf = ({ product, totalPrice, quantity, entryNumber }: OrderedEntry): ReturnOrderItem => ({
      image: this.getImage(product.images),
      name: product.name ?? '',
      price: totalPrice?.formattedValue || (product.price?.formattedValue ?? ''),
      quantity,
      state: selectedReturnEntries.some((selected) => selected.product?.code === product.code),
      entry: entryNumber,
    });
    const barred = nonReturnableEntries.flatMap((entry) => {
      const nonReturnable = reasonOf(entry);
      return nonReturnable ? [{ ...itemOf(entry), nonReturnable }] : [];
    });
    return {
      code: reply.orderCode ?? order,
      date: orderDate(orderData.created),
      price: orderData.totalPrice?.formattedValue ?? '',
      status: orderData.statusFriendly ?? '',
      items: [...returnableEntries.map(itemOf), ...barred],
    };
  }

  request({ returnReasons = [], returnResolutions = [], returnEntries }: ReturnRequestReply): ReturnRequest {
    return { returnReasons, returnResolutions, returnEntries: returnEntries.map((entry) => this.entryView(entry)) };
  }

  /** The first large picture, else the last medium one. */
  getImage(images: { url?: string }[] = []): string {
    const urls = urlsOf(images);
    return urls.find((url) => url.includes('large')) ?? urls.filter((url) => url.indexOf('medium') > 1).pop() ?? '';
  }

  private entryView(entry: ReturnEntry): ReturnEntryView {
    const { entryNumber, quantity, totalPrice, product } = entry.orderEntry;
    const [photoCheck, packagingCheck] = entry.validateAdditionalInfoMap ?? [];
    const category = (level: string) =>
      product.productCategoryLevels?.find(({ categorylevel }) => categorylevel?.endsWith(level))?.name ?? '';
    return {
      code: product.code,
      image: this.getImage(product.images),
      name: product.name ?? '',
      price: product.price?.formattedValue ?? '',
      price_value: product.price?.value,
      quantity,
      selectedQuantity: entry.expectedQuantity ?? 0,
      requirePackaging: !!entry.packageCourierMessage,
      returnReason: entry.returnReason,
      returnResolution: entry.returnResolution,
      invalidReasonMsg: entry.reasonNotValidMessage,
      validations: questionsOf(entry),
      imagesRequired: !!entry.isImageRequiredForReason,
      images: urlsOf(entry.images ?? []),
      imageHasError: !!photoCheck?.value,
      packageHasError: !!packagingCheck?.value,
      notes: entry.notes ?? '',
      entry: entryNumber,
      total: totalPrice?.value ?? 0,
      brand: product.brandName,
      category: category('1'),
      category_2: category('2'),
      category_3: category('3'),
      category_4: category('4'),
    };
  }
}

const urlsOf = (images: { url?: string }[]): string[] => images.flatMap(({ url }) => url || []);

/** Nothing for a line that is not listed at all. */
function reasonOf({ nonReturnableReasons }: OrderedEntry): ReturnOrderItem['nonReturnable'] {
  const tellsMore = FeatureFlagStore.getInstance().isFlagEnabled('isLogAReturnChangesEnabled');
  const first = nonReturnableReasons?.[0];
  if (!first) return tellsMore ? WITHOUT_REASON : undefined;
  const reason = first.reasonShortDescription ?? (tellsMore ? first.reasonLongDescription : undefined);
  return { reason, color: first.colour };
}

function questionsOf(entry: ReturnEntry): ReturnValidation[] {
  return QUESTIONS.flatMap(([id, messageField, update]) => {
    const message = entry[messageField];
    const error = id === 'packageItemForCourier' ? entry.productPackageErrorMessage : undefined;
    return message ? [{ id, message, value: !!entry[id], update, busy: false, error }] : [];
  });
}
