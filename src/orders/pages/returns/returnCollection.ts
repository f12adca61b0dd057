import { parseISO } from 'date-fns/parseISO';
import { showAlert } from '@/platform/device/alert';
import type { Turns } from '@/platform/turns';
import type { ReturnCollectionInfo } from '../../returnRecords';
import { wholeMinute } from './returnRules';
import { logFailure, ReturnWork } from './returnWork';

export type ContactField = 'name' | 'contactNumber' | 'email';
type Field = ContactField | 'addressId' | 'date';

export interface CollectionView extends Record<ContactField, string> {
  isLoaded: boolean;
  address?: string;
  addressId?: string;
  /** When the courier comes. */
  date?: Date;
  minDate: Date;
}

interface CollectionOwner {
  order: string;
  /** Shared, so that nothing overtakes a change of the entries. */
  turns: Turns;
  /** False when the return has been submitted meanwhile. */
  isStillThere: () => Promise<boolean>;
  /** Whether the return may be submitted. */
  onEnable: (canSubmit: boolean) => void;
  /** The step can't be loaded. */
  onError: () => void;
}

const TOASTS: Record<Field, string> = {
  addressId: 'Address updated',
  date: 'Date/Time updated',
  name: 'Name updated',
  contactNumber: 'Contact number updated',
  email: 'Email updated',
};

function dateOf(text: string | undefined): Date | undefined {
  if (!text) return undefined;
  // The phones' engine can't read an offset without its colon.
  return [parseISO(text), new Date(text)].find((date) => !Number.isNaN(date.getTime()));
}

/** Where and when the goods are fetched. Throws when the reply has no list of addresses. */
function pickUpOf({ collectionAddresses, returnRequestData }: ReturnCollectionInfo) {
  const chosen = collectionAddresses.filter(({ defaultAddress }) => defaultAddress).pop();
  return {
    address: chosen?.addressName,
    addressId: chosen?.addressId,
    date: dateOf(returnRequestData?.returnPickUpDate),
  };
}

function contactOf({ returnRequestData: data = {} }: ReturnCollectionInfo): Record<ContactField, string> {
  return {
    name: data.fullName ?? data.order?.user?.name ?? '',
    contactNumber: data.contactNumber ?? '',
    email: data.customerEmailAddress ?? data.order?.user?.uid ?? '',
  };
}

/** The last step of a return: where and when the courier comes, and whom to ask for. */
export class ReturnCollection extends ReturnWork<CollectionView> {
  /** Fields that the platform may hold otherwise than they are shown. */
  private readonly unsaved = new Set<Field>();

  constructor(private readonly owner: CollectionOwner) {
    super({ isLoaded: false, name: '', contactNumber: '', email: '', minDate: new Date() }, owner.turns);
  }

  /** Typing does not end where its field goes away with the step. */
  open(): () => void {
    const close = super.open();
    return () => {
      close();
      void this.turns.take(() => this.sendUnsaved());
    };
  }

  protected async load(): Promise<void> {
    try {
      const { data } = await this.turns.take(() => this.service.getCollectionInfo(this.owner.order));
      const pickUp = pickUpOf(data);
      this.patch({
        ...pickUp,
        ...(pickUp.addressId !== undefined && contactOf(data)),
        minDate: wholeMinute(dateOf(data.eligibleReturnFromDate) ?? this.view.minDate),
        isLoaded: true,
      });
    } catch (error) {
      logFailure('Error getting collection details', error);
      if (!this.isShown) return;
      showAlert({
        title: 'Error',
        message: 'An error occurred. Please try again later',
        buttons: [{ text: 'Ok', style: 'default', onPress: this.owner.onError }],
      });
    }
  }

  protected patch(changes: Partial<CollectionView>): void {
    super.patch(changes);
    const { date, minDate } = this.view;
    if (this.isShown) this.owner.onEnable(date !== undefined && date >= minDate);
  }

  handleAddressSelect(addressId: string, address: string): Promise<void> {
    return this.choose('addressId', { addressId, address });
  }

  setDate(date: Date): Promise<void> {
    return this.choose('date', { date });
  }

  type(field: ContactField, text: string): void {
    this.unsaved.add(field);
    this.patch({ [field]: text });
  }

  /** When editing ends. A text that fails stays, and is sent again with the return. */
  async saveText(field: ContactField): Promise<void> {
    if (await this.turns.take(() => this.send(field))) this.toast(TOASTS[field]);
  }

  /**
   * Asked when the return is to be submitted. What it gives runs in its turn, and is true when the platform then holds
   * all that the shopper saw.
   */
  lastSaves(): () => Promise<boolean> {
    const { failures } = this;
    return async () => {
      if (this.failures > failures) return false;
      const isSaved = await this.sendUnsaved();
      if (!isSaved) this.tellFailure();
      return isSaved;
    };
  }

  private async sendUnsaved(): Promise<boolean> {
    for (const field of [...this.unsaved]) if (!(await this.send(field))) return false;
    return true;
  }

  private choose(field: 'addressId' | 'date', choice: Partial<CollectionView>): Promise<void> {
    this.unsaved.add(field);
    this.patch(choice);
    const isNewest = () => this.view[field] === choice[field];
    return this.turns.take(async () => {
      // An iPhone's wheel reports every stop.
      if (!isNewest()) return;
      if (await this.send(field)) return this.toast(TOASTS[field]);
      const held = await this.readBack();
      if (held && isNewest()) {
        this.unsaved.delete(field);
        const { date, addressId, address } = held;
        this.patch(field === 'date' ? { date } : { addressId, address });
      }
      this.tellFailure();
    });
  }

  /** Without an answer a choice stays as it is shown, and is sent again with the return. */
  private async readBack() {
    try {
      return pickUpOf((await this.service.getCollectionInfo(this.owner.order)).data);
    } catch {
      return undefined;
    }
  }

  private async send(field: Field): Promise<boolean> {
    if (!(await this.owner.isStillThere())) return false;
    this.unsaved.delete(field);
    try {
      await this.post(field);
      return true;
    } catch (error) {
      this.unsaved.add(field);
      logFailure('Error updating collection details', error);
      return false;
    }
  }

  private post(field: Field) {
    const { order } = this.owner;
    const { addressId, date, name, contactNumber, email } = this.view;
    switch (field) {
      case 'addressId':
        return addressId && this.service.updateCollectionAddress(addressId, order);
      case 'date':
        return date && this.service.updatePickUpDate(date.getTime(), order);
      case 'name':
        return this.service.updateName(name, order);
      case 'contactNumber':
        return this.service.updateContactNumber(contactNumber, order);
      case 'email':
        return this.service.updateEmail(email, order);
    }
  }
}
