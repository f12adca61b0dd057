import type { ImageSourcePropType } from 'react-native';

/** A node of the category tree, which has at most three levels. */
export interface CategoryNode {
  image?: string;
  /** The packaged icon of a first-level category; "" when it has none. */
  fallBackImage?: ImageSourcePropType | '';
  title: string;
  /** The category code. */
  link: string;
  children?: CategoryNode[];
  isPromotion: boolean;
}
