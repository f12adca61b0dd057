import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icons } from '@/ui/icons/Icons';
import { loadedLate } from '@/ui/loadedLate';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import type { BffItem, CommerceProduct, FulfilmentText } from '@/product/records';
import { Collapsible } from './Collapsible';
import {
  descriptionLines,
  informationOf,
  type InformationRow,
  is1PProduct,
  mapClassification,
  plainText,
  rowLabel,
} from './productInformation';
import { Divider } from '../productWidgets';

const DescriptionText = loadedLate(() => import('./DescriptionText'), {
  Waiting: ({ lines }) => <Text style={styles.text}>{lines.map(plainText).join('\n')}</Text>,
});

interface InformationProps {
  description?: string;
  rows: readonly InformationRow[];
  showProductInformation: boolean;
}

function Information({ description, rows, showProductInformation }: InformationProps) {
  const lines = descriptionLines(description);
  return (
    <Collapsible isOpen={showProductInformation}>
      {lines.length > 0 && (
        <>
          <Text style={styles.label}>Description</Text>
          <View style={styles.value}>
            <DescriptionText lines={lines} />
          </View>
          <Divider />
        </>
      )}
      {rows.map((row, index) => (
        <ProductInformationRow key={`${row.name}-${index}`} {...row} />
      ))}
    </Collapsible>
  );
}

export function ProductInformationNew({
  productNew,
  showProductInformation,
}: {
  productNew: BffItem;
  showProductInformation: boolean;
}) {
  const { description } = productNew.itemDetails.itemInfo;
  return <Information {...{ description, showProductInformation }} rows={informationOf(productNew)} />;
}

export function ProductInformation({
  product,
  showProductInformation,
}: {
  product: CommerceProduct;
  showProductInformation: boolean;
}) {
  const { classificationInfo, features, packagingInfo } = product.productSpecifications ?? {};
  const rows = [classificationInfo, features, packagingInfo].flatMap(mapClassification);
  return <Information {...{ description: product.description, showProductInformation, rows }} />;
}

function ProductInformationRow(row: InformationRow) {
  if (row.value === '') return null;
  return (
    <>
      <Text style={styles.label}>{rowLabel(row)}</Text>
      <Text style={[styles.text, styles.value]}>{row.value}</Text>
      <Divider />
    </>
  );
}

interface ShippingProps {
  showShippingInformation: boolean;
  /** The shopper has opened the section at least once. */
  showInfo: boolean;
}

export function ShippingInformationNew({
  productNew,
  collectionInfo,
  deliveryInfo,
  showShippingInformation,
  showInfo,
}: ShippingProps & {
  productNew: BffItem;
  collectionInfo?: { description?: string };
  deliveryInfo?: { description?: string };
}) {
  const isOwn = is1PProduct(productNew);
  return (
    <Collapsible isOpen={showShippingInformation}>
      {showInfo && deliveryInfo && (
        <ShippingBlock icon={truck} header={deliveryInfo.description} message="We deliver nation-wide" />
      )}
      {showInfo && collectionInfo && (
        <ShippingBlock
          icon={store}
          header={isOwn ? 'Next Day Pickup' : `Pickup by ${collectionInfo.description ?? ''}`}
          message={isOwn ? '(Available for orders placed before 12:00 pm)' : undefined}
        />
      )}
    </Collapsible>
  );
}

export function ShippingInformation({
  collectionInfo,
  deliveryInfo,
  showShippingInformation,
  showInfo,
}: ShippingProps & { collectionInfo?: FulfilmentText; deliveryInfo?: FulfilmentText }) {
  return (
    <Collapsible isOpen={showShippingInformation}>
      {showInfo && deliveryInfo && <ShippingBlock icon={truck} {...deliveryInfo} />}
      {showInfo && collectionInfo && <ShippingBlock icon={store} {...collectionInfo} />}
    </Collapsible>
  );
}

const truck = <Icons.Truck width={18} height={18} color="#000" />;
const store = <Icons.Store width={18} height={18} color="#000" />;

function ShippingBlock({ icon, header, message }: FulfilmentText & { icon: ReactNode }) {
  return (
    <View style={styles.block}>
      <View style={styles.blockHeader}>
        {icon}
        <Text weight="700" style={[styles.text, styles.blockTitle]}>
          {header}
        </Text>
      </View>
      {!!message && <Text style={styles.text}>{message}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  label: { fontSize: 14, color: '#848b9d' },
  text: { fontSize: 14, lineHeight: 20, color: colours.text },
  value: { marginTop: 6 },
  block: { paddingBottom: 10, gap: 4 },
  blockHeader: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  blockTitle: { flexShrink: 1 },
});
