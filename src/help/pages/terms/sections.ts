/*
 * Joins the two lists of sections into the full terms.
 */
import { TERMS_OF_SALE } from './saleTexts';
import { TERMS_OF_USE } from './usageTexts';

/**
 * The order matters: sections 1 to 18 must come before 19 to 30, as the pages list them this way
 * and the numbering test walks them in sequence.
 */
export const SECTIONS = [...TERMS_OF_USE, ...TERMS_OF_SALE];
