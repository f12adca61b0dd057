/*
 * Lets a tester type a web shop link and opens the app page it stands for. Submit hands the text
 * to openPage, which navigates and reports whether it found a target; a false answer turns the
 * hint on, and the next edit turns it off again.
 */
import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { getPageLevel } from '@/navigation/links';
import { navigateToCCP, navigateToPCP } from '@/navigation/navigation';
import { SETTINGS } from '@/platform/settings';
import { faceOf, Text } from '@/ui/Text';
import { colours, radii } from '@/ui/theme';
import { DebugAccordion, DebugButton } from './parts';

/** Opens the page that a link of the web shop names; false when it names none. */
function openPage(link: string): boolean {
  // This test comes first, so a link with /ccp in it never reaches getPageLevel. The label is
  // whatever follows the last slash: /ccp/xyz gives xyz.
  if (link.includes('/ccp')) {
    navigateToCCP({ pageLabelOrId: link.slice(link.lastIndexOf('/') + 1), pageLevel: '' });
    return true;
  }
  const code = getPageLevel(link);
  if (!code) return false;
  // A code of one or two characters opens a content page, with the code as both label and level;
  // from three characters on it is passed as a category instead.
  if (code.length < 3) navigateToCCP({ pageLabelOrId: code, pageLevel: code });
  else navigateToPCP({ category: code });
  return true;
}

export function ContentPageOpener() {
  const [link, setLink] = useState('');
  const [hasHint, setHasHint] = useState(false);
  const write = (text: string) => {
    setLink(text);
    setHasHint(false);
  };
  return (
    <DebugAccordion headerText="CCP Url">
      <View style={styles.row}>
        <TextInput
          value={link}
          onChangeText={write}
          placeholder="Enter CCP Url"
          keyboardType="url"
          textContentType="URL"
          autoCapitalize="none"
          style={styles.input}
        />
        <View>
          <DebugButton background={colours.primary} onPress={() => setHasHint(!openPage(link))}>
            Submit
          </DebugButton>
        </View>
      </View>
      {hasHint && <Text style={styles.hint}>{`Need Valid CCP URL. eg. ${SETTINGS.webShopTestUrl}/ccp/xyz`}</Text>}
    </DebugAccordion>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  input: {
    flex: 1,
    minWidth: 0,
    height: 40,
    marginTop: 8,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: colours.border,
    borderRadius: radii.m,
    fontFamily: faceOf(),
    // Phone browsers zoom in on a field with smaller text.
    fontSize: 16,
  },
  hint: { marginTop: 4, fontSize: 11, color: colours.error },
});
