import type { ProductSummary } from '../productSummary';
import { amountOf, inStock, ratingOf, savingOf, shownName } from '../tileRules';

/** What both layouts of the tile draw from. */
export interface TileProps {
  item: ProductSummary;
  qty?: number;
  orderValue?: string;
  isPLP: boolean;
  hasWishList: boolean;
  source?: string;
  searchTerm?: string;
  /** The flags "isIntelligentSashEnabled" and "isNewTvLicenseEnabled". */
  intelligent: boolean;
  newTvLicence: boolean;
  /** Absent: the tile leads nowhere. */
  onPress?: () => void;
  onPressCart: () => void;
}

/** The tile in one sentence, for who hears it: its texts are hidden from screen readers. */
export function spokenTile({ item, qty, orderValue }: Pick<TileProps, 'item' | 'qty' | 'orderValue'>): string {
  const { rand, cents } = amountOf(orderValue ?? item.price?.formattedValue);
  const saving = savingOf(item);
  const [average, reviews] = ratingOf(item)?.slice(0, -1).split('(') ?? [];
  return [
    shownName(item),
    `R ${rand}${cents ? `.${cents}` : ''}`,
    qty && `quantity ${qty}`,
    !qty && saving && `save R ${saving}`,
    average && `rated ${average} by ${reviews}`,
    !qty && !inStock(item) && 'sold out',
  ]
    .filter(Boolean)
    .join(', ');
}
