import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { FeatureFlagStore } from '@/platform/featureFlags';
import type { ReturnEntryView, ReturnRequest } from '../../returnRecords';
import { ReturnCollection } from './returnCollection';
import { entryOf, ReturnEditor, type ReturnView } from './returnEditor';
import { returnInWork } from './returnInWork';
import { isComplete, refundData } from './returnRules';
import { logFailure } from './returnWork';

export const enableSubmit = (view: ReturnView): boolean =>
  view.collection ? view.canCollect : isComplete(entryOf(view));

/** One return on the screen: a step for each entry, the collection, and its submission. */
export class OpenReturn extends ReturnEditor {
  /** The shopper is not asked for a resolution: each entry gets the first one. */
  readonly isLogAReturnChangesEnabled = FeatureFlagStore.getInstance().isFlagEnabled('isLogAReturnChangesEnabled');

  /** Until a reply tells that it has gone, or is still there. */
  private isRemovingLast = false;

  async load(): Promise<void> {
    if (!this.order) return;
    this.patch({ hasFailed: false });
    await this.whileOff(async () => {
      this.patch({ hasFailed: !(await this.readBack()) });
      this.nameStep();
      await this.resolve();
    });
  }

  async removeEntry({ entry, quantity }: ReturnEntryView): Promise<void> {
    const body = this.bodyOf({ entryNumber: entry, maxQuantity: quantity, quantity });
    await this.whileTakingOut(async () => {
      const { returnReasons, returnResolutions, returnEntries } = this.view;
      const rest = returnEntries.filter((other) => other.entry !== entry);
      const remove = async () => {
        this.isRemovingLast = rest.length === 0;
        await this.service.postEntries(body, { remove: true });
        return { returnReasons, returnResolutions, returnEntries: rest };
      };
      const isRemoved = await this.save(remove, 'Remove entry error');
      if (!isRemoved) this.tellFailure();
      else if (rest.length > 0) void this.load();
    });
  }

  /** The footer's button: on to the next step, and from the last one to the platform. */
  async onSubmit(): Promise<void> {
    const { enableEdit, collection } = this.view;
    if (!enableEdit || !enableSubmit(this.view)) return;
    const saveCollection = collection?.lastSaves();
    this.patch({ isSubmitting: true });
    await (saveCollection ? this.whileTakingOut(() => this.submit(saveCollection)) : this.whileOff(() => this.goOn()));
    this.patch({ isSubmitting: false });
  }

  /** The back key. False when the page is to close. */
  stepBack(): boolean {
    const { currentStep, collection, isSubmitting } = this.view;
    if (currentStep === 1) return false;
    if (collection && !isSubmitting) {
      this.patch({ collection: undefined });
      this.nameStep();
    }
    return true;
  }

  protected handleApiResponse(request: ReturnRequest): void {
    super.handleApiResponse(request);
    this.isRemovingLast = false;
  }

  protected onEmptied(): void {
    if (this.isRemovingLast) this.leave();
    else super.onEmptied();
  }

  /** The page that shows which lines are in the return waits for it. */
  private whileTakingOut(work: () => Promise<void>): Promise<void> {
    const done = this.whileOff(work);
    void returnInWork(this.order).selecting.take(() => done);
    return done;
  }

  /** Asked before the shopper goes on. When it is false, they see what the platform holds instead. */
  private async isAsShown(): Promise<boolean> {
    const shown = this.shownEntries();
    return this.isKnown || ((await this.readBack()) && this.shownEntries() === shown);
  }

  private shownEntries(): string {
    const hidden = this.isLogAReturnChangesEnabled && { returnResolution: undefined };
    return JSON.stringify(
      this.view.returnEntries.map((entry) => ({ ...entry, notes: this.notesOf(entry), ...hidden })),
    );
  }

  private async goOn() {
    const isSaved = (await this.isAsShown()) && (await this.saveDrafts()) && (await this.resolveIfOpen());
    if (!isSaved) return this.tellFailure();
    if (!isComplete(entryOf(this.view))) return;

    const { currentStep, returnEntries } = this.view;
    if (currentStep < returnEntries.length) {
      this.patch({ currentStep: currentStep + 1, isSubmitting: false });
      this.nameStep();
      await this.resolveIfOpen();
      return;
    }
    this.nameScreen('Collection Details');
    const collection = new ReturnCollection({
      order: this.order,
      turns: this.turns,
      isStillThere: () => this.isStillThere(),
      onEnable: (canCollect) => this.patch({ canCollect }),
      onError: this.leave,
    });
    this.patch({ collection, canCollect: false });
  }

  private async submit(saveCollection: () => Promise<boolean>) {
    if (!(await this.isAsShown())) return this.tellFailure();
    if (!(await saveCollection())) return;
    try {
      const { data } = await this.service.submitReturn(this.order);
      returnInWork(this.order).mayBeSubmitted = false;
      if (!this.service.isWanted()) return;
      if (data?.returnCreatedSuccessfully === true) {
        firebaseAnalytics.logRefund(refundData(this.view.returnEntries));
        this.toast('Return is successful');
      } else this.tellFailure();
      this.leave();
    } catch (error) {
      logFailure('Error submitting return', error);
      returnInWork(this.order).mayBeSubmitted = true;
      await this.findOut();
      this.tellFailure();
    }
  }

  /** Gives the entry on show the first resolution, where the shopper is not asked for one. */
  private async resolve(): Promise<boolean> {
    const entry = entryOf(this.view);
    const [first] = this.view.returnResolutions;
    if (!this.isLogAReturnChangesEnabled || !entry || !first) return true;
    return this.save(() => this.postResolution(entry, first.value), 'Resolution error');
  }

  private async resolveIfOpen(): Promise<boolean> {
    return !!entryOf(this.view)?.returnResolution || this.resolve();
  }

  private nameStep() {
    const entry = entryOf(this.view);
    if (entry) this.nameScreen(entry.code);
  }

  private nameScreen(step: string) {
    if (this.isShown) firebaseAnalytics.setPage('ReturnDetails', `Return Details: ${this.order} ${step}`);
  }
}
