import { firebaseAnalytics } from '@/platform/analytics/analytics';
import type { PickedImage } from '@/platform/device/pictureRecords';
import { Logger } from '@/platform/log/logger';
import type { EntryChange, QuestionUpdateType, ReturnEntryView, ReturnRequest } from '../../returnRecords';
import type { ReturnCollection } from './returnCollection';
import { returnInWork } from './returnInWork';
import { fileOf } from './returnRules';
import { logFailure, REMOVED, ReturnWork, tellSubmitted } from './returnWork';

export interface ReturnView extends ReturnRequest {
  /** Counted from 1; one step for each entry. */
  currentStep: number;
  /** Nothing is on its way. Otherwise every control but "Cancel" is off. */
  enableEdit: boolean;
  /** The request could not be loaded. */
  hasFailed: boolean;
  /** The answer that is being saved. */
  answer?: { update: QuestionUpdateType; value: boolean };
  /** The address on the device of the photo that is being uploaded. */
  upload?: string;
  /** While the collection step is shown. */
  collection?: ReturnCollection;
  /** What that step says of the submit button. */
  canCollect: boolean;
  isSubmitting: boolean;
}

const START: ReturnView = {
  returnEntries: [],
  returnReasons: [],
  returnResolutions: [],
  currentStep: 1,
  enableEdit: false,
  hasFailed: false,
  canCollect: false,
  isSubmitting: false,
};

export const entryOf = ({ returnEntries, currentStep }: ReturnView): ReturnEntryView | undefined =>
  returnEntries[currentStep - 1];

/** The entries of a return request, and what the shopper changes in them. What is shown is what the platform answers. */
export abstract class ReturnEditor extends ReturnWork<ReturnView> {
  /** Notes that the platform may not hold yet, by the number of their entry. */
  protected readonly drafts = new Map<number, string>();
  /** Nobody knows whether the last change arrived. */
  private isUnsure = false;
  private openChanges = 0;

  constructor(
    protected readonly order: string,
    private readonly goBack: () => void,
  ) {
    super(START, returnInWork(order).turns);
  }

  /** Typing does not end where its field goes away with the page. */
  open(): () => void {
    const close = super.open();
    return () => {
      close();
      void this.turns.take(() => this.saveDrafts());
    };
  }

  async changeQuantity({ entry, quantity: maxQuantity }: ReturnEntryView, quantity: number): Promise<void> {
    const post = () => this.service.postEntries(this.bodyOf({ entryNumber: entry, quantity, maxQuantity }));
    const changed = this.change(post, 'Quantity change error');
    returnInWork(this.order).quantity = changed;
    if (await changed) this.toast('Quantity updated');
  }

  async chooseReason({ entry }: ReturnEntryView, returnReason: string): Promise<void> {
    const body = this.bodyOf({ entryNumber: entry, returnReason });
    await this.change(() => this.thenRead(this.service.postReason(body)), 'Reason error');
  }

  async chooseResolution(entry: ReturnEntryView, resolution: string): Promise<void> {
    await this.change(() => this.postResolution(entry, resolution), 'Resolution error');
  }

  async questionUpdate({ entry, validations }: ReturnEntryView, update: QuestionUpdateType, value: boolean) {
    const answers = validations.map((question) => [question.id, question.update === update ? value : question.value]);
    const body = this.bodyOf({ entryNumber: entry, ...Object.fromEntries(answers) });
    const query = { update: validations.map((question) => question.update).join(',') };
    this.patch({ answer: { update, value } });
    await this.change(() => this.thenRead(this.service.postValidations(query, body)), 'Validation error');
    this.patch({ answer: undefined });
  }

  async addImage({ entry }: ReturnEntryView, picture: PickedImage): Promise<void> {
    const file = fileOf(picture);
    if (!file) return this.tellFailure();
    Logger.info('Upload image');
    this.patch({ upload: picture.uri });
    const post = () => this.service.postFiles({ ...this.bodyOf({ entryNumber: entry }), files: [file] });
    const isSaved = await this.change(post, 'Image upload failed');
    this.patch({ upload: undefined });
    if (!isSaved) return;
    Logger.info('Image upload mapped response');
    this.toast('Image updated');
  }

  async removeImage({ entry }: ReturnEntryView, address: string): Promise<void> {
    const fileName = address.replace('file://', '');
    const body = { ...this.bodyOf({ entryNumber: entry }), files: [{ fileName, realFileName: fileName }] };
    if (await this.change(() => this.service.postRemoveFile(body), 'Remove image error'))
      this.toast('Image removed', REMOVED);
  }

  notesOf({ entry, notes }: ReturnEntryView): string {
    return this.drafts.get(entry) ?? notes;
  }

  typeNotes({ entry }: ReturnEntryView, notes: string): void {
    this.drafts.set(entry, notes);
  }

  /**
   * When editing ends. The controls stay on, since the press that ended it may be meant for one of them. Notes that
   * fail stay in their field, and are sent again when the shopper goes on.
   */
  async saveNotes(entry: ReturnEntryView): Promise<void> {
    this.typeNotes(entry, this.notesOf(entry));
    await this.turns.take(() => this.saveDrafts());
  }

  protected async saveDrafts(): Promise<boolean> {
    for (const [entryNumber, notes] of [...this.drafts]) {
      const isInRequest = this.view.returnEntries.some(({ entry }) => entry === entryNumber);
      const post = () => this.thenRead(this.service.postNotes(this.bodyOf({ entryNumber, notes })));
      if (isInRequest && !(await this.save(post, 'Notes error'))) return false;
      if (this.drafts.get(entryNumber) === notes) this.drafts.delete(entryNumber);
    }
    return true;
  }

  protected postResolution({ entry }: ReturnEntryView, returnResolution: string): Promise<ReturnRequest> {
    return this.thenRead(this.service.postResolution(this.bodyOf({ entryNumber: entry, returnResolution })));
  }

  protected bodyOf(change: EntryChange) {
    return { order: this.order, orderEntries: [change] };
  }

  /** Runs in its turn. Until then, and until its own end, the controls are off. */
  protected async whileOff<T>(work: () => Promise<T>): Promise<T> {
    this.openChanges += 1;
    this.patch({ enableEdit: false });
    try {
      return await this.turns.take(work);
    } finally {
      this.openChanges -= 1;
      this.patch({ enableEdit: this.openChanges === 0 && this.view.returnEntries.length > 0 });
    }
  }

  protected async save(post: () => Promise<ReturnRequest>, failure: string): Promise<boolean> {
    if (!(await this.isStillThere())) return false;
    try {
      this.handleApiResponse(await post());
      return true;
    } catch (error) {
      logFailure(failure, error);
      await this.findOut();
      return false;
    }
  }

  /** After a failure: the call may have arrived all the same. */
  protected async findOut(): Promise<void> {
    this.isUnsure = true;
    await this.readBack();
  }

  /** Asked before every change, which would begin a new request in place of one that was submitted. */
  protected async isStillThere(): Promise<boolean> {
    const shown = entryOf(this.view)?.entry;
    const isRead = this.isKnown || (await this.readBack());
    return isRead && shown !== undefined && entryOf(this.view)?.entry === shown;
  }

  protected get isKnown(): boolean {
    return !this.isUnsure && !returnInWork(this.order).mayBeSubmitted;
  }

  /** False when the platform could not be asked. */
  protected async readBack(): Promise<boolean> {
    try {
      this.handleApiResponse(await this.service.postAdditionalInfo(this.order));
      return true;
    } catch (error) {
      logFailure('Error getting return details', error);
      return false;
    }
  }

  protected handleApiResponse(request: ReturnRequest): void {
    const steps = request.returnEntries.length;
    this.isUnsure = false;
    this.patch({ ...request, currentStep: Math.max(1, Math.min(this.view.currentStep, steps)) });
    if (steps > 0) return;
    if (this.isShown) returnInWork(this.order).mayBeSubmitted = false;
    this.onEmptied();
  }

  protected onEmptied(): void {
    if (!this.isShown) return;
    this.patch({ collection: undefined, enableEdit: false });
    firebaseAnalytics.setPage('ReturnDetails', 'Already Processed');
    tellSubmitted(this.leave);
  }

  protected readonly leave = (): void => {
    if (this.isShown) this.goBack();
  };

  /** A request that has turned out to be empty has an alert of its own. */
  protected tellFailure(): void {
    if (entryOf(this.view)) super.tellFailure();
  }

  private change(post: () => Promise<ReturnRequest>, failure: string): Promise<boolean> {
    return this.whileOff(async () => {
      const isSaved = await this.save(post, failure);
      if (!isSaved) this.tellFailure();
      return isSaved;
    });
  }

  /** Only the read-back is sure to have the platform's checks of the entry. */
  private async thenRead(change: Promise<ReturnRequest>): Promise<ReturnRequest> {
    await change;
    return this.service.postAdditionalInfo(this.order);
  }
}
