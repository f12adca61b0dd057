import type { Facet, FacetValue } from './listRecords';

/** What a list remembers of its facets from one reply to the next. */
export interface FacetState {
  /** "Selected" first, with all that the shopper chose; then the facets that can still be chosen from. */
  facets: Facet[];
  /** Codes of the facets that the list had been narrowed by when it opened: they are never offered. */
  removedFacets: string[];
  /** The price steps of the first reply; later ones only bring new counts. */
  initialPriceFilters: FacetValue[];
  hidePromoToggle: boolean;
}

export const SELECTED = 'selected';

const PROMOTIONS = ['Bulkwise', 'On Promotion'];

export const isPromotion = (name: string) => PROMOTIONS.includes(name);

/** In place of codes when the first reply hid nothing, so that the next one is no first reply. */
const NONE = 'NoInitialFilters';

/** Takes over the facets of a reply. `removeFacet` is the code of one that this list never offers. */
export function setFacets(reply: readonly Facet[], before: FacetState, removeFacet?: string): FacetState {
  const isFirst = before.removedFacets.length === 0;
  const removedFacets = [...before.removedFacets];
  let { initialPriceFilters } = before;
  let hidePromoToggle = !isFirst && before.hidePromoToggle;
  const selected: FacetValue[] = [];
  const kept: Facet[] = [];

  for (const facet of reply) {
    const { code, values, topValues } = facet;
    if (values.length === 0) continue;
    if (code === 'price') initialPriceFilters = counted(initialPriceFilters, values);
    if (removedFacets.includes(code) || code === removeFacet) continue;

    const chosen = values.filter((value) => value.selected);
    if (isFirst && chosen.length > 0) {
      if (code === 'sashOverlayTitle' && isPromotion(chosen[0]!.name)) hidePromoToggle = true;
      removedFacets.push(code);
      continue;
    }
    selected.push(...chosen.map((value) => (code === 'price' ? { ...value, isPrice: true } : value)));
    kept.push({
      ...facet,
      values: values.filter((value) => !value.selected),
      topValues: topValues?.filter((value) => !value.selected),
      seeAllActive: before.facets.find((known) => known.code === code)?.seeAllActive ?? false,
    });
  }
  if (isFirst && removedFacets.length === 0) removedFacets.push(NONE);
  return { facets: [selectedGroup(selected), ...kept], removedFacets, initialPriceFilters, hidePromoToggle };
}

function selectedGroup(values: FacetValue[]): Facet {
  return { code: SELECTED, name: 'Selected', category: false, priority: 0, visible: true, values };
}

function counted(steps: FacetValue[], values: readonly FacetValue[]): FacetValue[] {
  if (steps.length === 0) return [...values];
  return steps.map((step) => ({ ...step, count: values.find(({ name }) => name === step.name)?.count ?? 0 }));
}
