import { memo, type ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import { ProductCarousel } from './ProductCarousel';
import { ProductGrid } from './ProductGrid';
import { CmsTypeCode, type ContentComponent, type ContentSlot, type Paragraph } from './records';
import { Banner, PAGE_INSET } from './widgets/Banner';
import { BannerCarousel } from './widgets/BannerCarousel';
import { CategoryCarousel } from './widgets/CategoryCarousel';
import { ChipBar } from './widgets/ChipBar';
import { GreyBar } from './widgets/GreyBar';
import { TwoOneBannerCarousel } from './widgets/TwoOneBannerCarousel';

/**
 * A slot's widgets in order; nothing for a slot without components. `pageLabel` is the page that they stand on: it
 * names their lists to analytics and lights up their chip.
 */
export function renderSlots({ components }: ContentSlot, pageLabel: string): ReactElement[] | undefined {
  return components?.map((component, index) => (
    <SlotComponent
      key={`${component.uid}_${index}`}
      component={component}
      pageLabel={pageLabel}
      isLast={index === components.length - 1}
    />
  ));
}

interface SlotComponentProps {
  component: ContentComponent;
  pageLabel: string;
  isLast: boolean;
}

const SlotComponent = memo(function SlotComponent({ component, pageLabel, isLast }: SlotComponentProps) {
  const name = `contentpage_${pageLabel}`;
  const analyticsData = { page: name, screen_name: name };
  switch (component.typeCode) {
    case CmsTypeCode.productCarousel:
      return (
        <>
          <ProductCarousel data={component} analyticsData={analyticsData} />
          {!isLast && <GreyBar />}
        </>
      );
    case CmsTypeCode.productGrid:
      return (
        <View style={styles.inset}>
          <ProductGrid data={component} isOnContentPage analyticsData={analyticsData} />
        </View>
      );
    case CmsTypeCode.imageLinkCollection:
      return <CategoryCarousel data={component.data} isNavigatedFromCCP />;
    case CmsTypeCode.banner:
    case CmsTypeCode.responsiveBanner:
      return <Banner data={component} />;
    case CmsTypeCode.twoByOneBannerCollection:
      return <TwoOneBannerCarousel data={component} autoRotate />;
    case CmsTypeCode.bannerCollection:
      return <BannerCarousel data={component} />;
    case CmsTypeCode.paragraph:
      return <TitleText data={component} />;
    case CmsTypeCode.navigationCollection:
      return <ChipBar data={component} pageLabel={pageLabel} />;
    default:
      return null;
  }
});

export function TitleText({ data }: { data: Pick<Paragraph, 'text'> }) {
  return (
    <Text weight="700" style={styles.title} role="heading">
      {data.text}
    </Text>
  );
}

const styles = StyleSheet.create({
  inset: { paddingHorizontal: PAGE_INSET },
  title: { fontSize: 20, lineHeight: 26, paddingHorizontal: PAGE_INSET, color: colours.text },
});
