import { FlashList } from '@shopify/flash-list';
import { Text, View } from 'react-native';

export interface BareListProps {
  products: { picture: string; name: string; price: number }[];
  columns: number;
  /** That of the app's own rows, so that as many products pass. */
  rowHeight: number;
}

/** The least that a long list of products does: the same kind of list as the app's, and three things in each cell. */
export default function List({ products, columns, rowHeight }: BareListProps) {
  return (
    <FlashList
      data={products}
      numColumns={columns}
      renderItem={({ item: { picture, name, price } }) => (
        <View role="listitem" style={{ height: rowHeight }}>
          <img key={picture} src={picture} alt="" loading="lazy" width={124} height={124} />
          <Text>{name}</Text>
          <Text>{`R ${price.toFixed(2)}`}</Text>
        </View>
      )}
    />
  );
}
