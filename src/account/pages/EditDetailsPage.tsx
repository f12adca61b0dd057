import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { BarContainerContext } from '@/navigation/BarContainerContext';
import { eNavPages, type PageProps, push } from '@/navigation/navigation';
import { closePages } from '@/navigation/pageSteps';
import { useParametersCount } from '@/navigation/useParametersCount';
import { Button } from '@/ui/Button';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';
import { AddressDetail } from './AddressDetail';
import { PersonalDetails } from './PersonalDetails';

declare module '@/navigation/routes' {
  interface RouteParams {
    /** 1 the personal details, 2 the addresses. */
    EditDetails: { page?: number };
  }
}

interface ProfileSectionsCardProps {
  text: string;
  page: number;
  currentPage: number;
  onPressed: () => void;
}

/** A section's pill in the row above the page. */
export function ProfileSectionsCard({ text, page, currentPage, onPressed }: ProfileSectionsCardProps) {
  const isShown = page === currentPage;
  return (
    <Pressable role="tab" aria-selected={isShown} onPress={onPressed} style={[styles.pill, isShown && styles.shown]}>
      <Text weight="700" style={styles.pillText}>
        {text}
      </Text>
    </Pressable>
  );
}

/** The shopper's details and saved addresses, to be changed. */
export default function EditDetailsPage(props: PageProps<'EditDetails'>) {
  // A link may lead to the other section of the page that is open.
  return <Sections key={useParametersCount(props.route.params)} {...props} />;
}

function Sections({ route, navigation }: PageProps<'EditDetails'>) {
  const { setAppBar } = useContext(BarContainerContext);
  const [currentPage, setCurrentPage] = useState(route.params?.page ?? 1);
  const pills = useRef<ScrollView>(null);

  useFocusEffect(useCallback(() => setAppBar({ variant: 'text', title: 'My account', mode: 'light' }), [setAppBar]));

  return (
    <View style={styles.page}>
      <ScrollView
        ref={pills}
        horizontal
        role="tablist"
        showsHorizontalScrollIndicator={false}
        style={styles.bar}
        contentContainerStyle={styles.pills}
      >
        <ProfileSectionsCard
          text="Personal details"
          page={1}
          currentPage={currentPage}
          onPressed={() => {
            pills.current?.scrollTo({ x: 0 });
            setCurrentPage(1);
          }}
        />
        <ProfileSectionsCard
          text="My addresses"
          page={2}
          currentPage={currentPage}
          onPressed={() => setCurrentPage(2)}
        />
      </ScrollView>
      {/* It stays while the addresses are looked at, with what was typed. */}
      <View style={currentPage === 1 ? styles.section : styles.hidden}>
        <PersonalDetails onClose={() => closePages(navigation)} />
      </View>
      {currentPage === 2 && (
        <View style={[styles.section, styles.addresses]}>
          <Text weight="700" role="heading" style={styles.title}>
            My addresses
          </Text>
          <Button
            text="Add a new address"
            onPress={() => push(eNavPages.Address, { type: 'add', address: 'default' })}
            style={styles.add}
          />
          <AddressDetail />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.surface },
  bar: { flexGrow: 0 },
  pills: { gap: spacing.s, padding: spacing.m },
  pill: {
    height: 40,
    minWidth: 60,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.l,
    borderRadius: radii.round,
  },
  shown: { backgroundColor: colours.primary },
  pillText: { fontSize: textSizes.body, color: colours.text },
  section: { flex: 1 },
  hidden: { display: 'none' },
  addresses: { padding: spacing.l, paddingBottom: 0, gap: spacing.l, backgroundColor: '#F7F7F7' },
  title: { fontSize: textSizes.heading, color: colours.text },
  add: { height: 48, borderRadius: radii.round },
});
