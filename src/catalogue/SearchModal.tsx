/*
 * Keeps the typed text in its own state and passes it on only when the keyboard submits it. The
 * trimmed term then goes to the search service and, in the same spelling, to the product list
 * page. The parent decides through `open` whether the modal is visible, so every way out,
 * submitting included, has to call `onRequestClose`.
 */
import { useState } from 'react';
import { Modal, Pressable, StyleSheet, TextInput, View } from 'react-native';
import { eNavPages, push } from '@/app/services/navigation';
import { Icons } from '@/ui/icons/Icons';
import type { SearchModalProps } from './searchModalProps';
import { searchService } from './searchService';

/** Takes the text of a search and opens the list of what was found. */
export default function SearchModal({ open, onRequestClose, layout, searchStyle }: SearchModalProps) {
  const [text, setText] = useState('');
  const submit = () => {
    const searchTerm = text.trim();
    // Spaces alone are trimmed to nothing: the modal stays open and the service keeps its last
    // term. "  milk " goes on as "milk".
    if (!searchTerm) return;
    onRequestClose();
    searchService.setSearchTerm(searchTerm);
    push(eNavPages.PLP, { searchTerm, title: 'Search results', ga: { screen_name: `Search: ${searchTerm}` } });
  };
  return (
    <Modal transparent visible={open} animationType="fade" onRequestClose={onRequestClose}>
      <Pressable aria-label="Close the search" onPress={onRequestClose} style={styles.backdrop} />
      <View style={[styles.row, layout && { left: layout.x, top: layout.y }]}>
        <View style={searchStyle}>
          <Icons.Search width={16} height={16} color="#4d4d4d" />
          <TextInput
            autoFocus
            autoCorrect={false}
            value={text}
            onChangeText={setText}
            onSubmitEditing={submit}
            placeholder="Start your search"
            aria-label="Search"
            returnKeyType="search"
            style={styles.input}
          />
        </View>
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.2)' },
  row: { position: 'absolute', right: 20, flexDirection: 'row' },
  input: { flex: 1, height: 40, fontFamily: 'Quillon' },
});
