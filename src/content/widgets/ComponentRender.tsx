import { memo, type ReactElement } from 'react';
import type { QuickLink } from '../followTarget';
import { ProductCarousel } from '../ProductCarousel';
import { CmsTypeCode, type ContentComponent } from '../records';
import { Banner } from './Banner';
import { BannerCarousel } from './BannerCarousel';
import { TwoOneBannerCarousel } from './TwoOneBannerCarousel';

export interface HomeQuickLinks {
  banner: QuickLink[];
  products: QuickLink[];
}

/** A component in the list of the home page. */
export type ContentListItem = ContentComponent & { renderKey: string; quickLinks: HomeQuickLinks };

const GAP = 6;
const TILE = { width: 162 };
export const HOME_BANNER = { width: 330, height: 158.55 };

/** The widget for a component of the home page; nothing for the kinds that only content pages show. */
export function getComponentType(
  index: number,
  keyPart: string,
  component: ContentComponent,
  quickLinks: HomeQuickLinks,
): ReactElement | undefined {
  const key = `${keyPart}_${index}`;
  switch (component.typeCode) {
    case CmsTypeCode.productCarousel:
      return (
        <ProductCarousel
          key={key}
          data={component}
          quickLinks={quickLinks.products}
          gap={GAP}
          size={TILE}
          canWait={index > 0}
        />
      );
    case CmsTypeCode.twoByOneBannerCollection:
      return (
        <TwoOneBannerCarousel
          key={key}
          data={component}
          quickLinks={quickLinks.banner}
          gap={GAP}
          size={TILE}
          autoRotate
        />
      );
    case CmsTypeCode.banner:
    case CmsTypeCode.responsiveBanner:
      return <Banner key={key} data={component} quickLinks={quickLinks.banner} />;
    case CmsTypeCode.bannerCollection:
      return <BannerCarousel key={key} data={component} quickLinks={quickLinks.banner} gap={GAP} size={HOME_BANNER} />;
    default:
      return undefined;
  }
}

export const ComponentRender = memo(function ComponentRender({
  index,
  item,
}: {
  index: number;
  item: ContentListItem;
}) {
  return getComponentType(index, item.renderKey, item, item.quickLinks) ?? null;
});
