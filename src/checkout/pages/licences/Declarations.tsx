/*
 * Turns the table of declarations into checkboxes for the review page. Values come from `view`,
 * and ticks go out through `updateDeclaration`.
 */
import type { ReviewView } from '../review/reviewView';
import type { ShownCheckout } from '../review/shownCheckout';
import { DECLARATIONS, updateDeclaration } from './declaration';
import { DeclarationView } from './DeclarationView';

/** Those that the checkout asks for. */
export function Declarations({ checkout, view }: { checkout: ShownCheckout; view: ReviewView }) {
  // Each declaration names the `view` fields that hold its tick and its loading state. The error
  // shows for as long as the tick is missing.
  return DECLARATIONS.filter(({ isAsked }) => isAsked(view)).map((declaration) => (
    <DeclarationView
      key={declaration.title}
      declarationTitle={declaration.title}
      declarationMessage={declaration.textOf(view)}
      isCheckboxSelected={view[declaration.selected]}
      shouldShowError={!view[declaration.selected]}
      isLoading={view[declaration.loading]}
      setIsCheckboxSelected={(isTicked) => void updateDeclaration(checkout, declaration, isTicked)}
    />
  ));
}
