/*
 * Lists the sections as cards in the order of SECTIONS; a press hands on just the title, which is
 * also the React key, so titles must be unique.
 */
import { navigateToSubTandCs } from '@/navigation/navigation';
import { CardColumn, TitleCard } from '../HelpCards';
import { SECTIONS } from './sections';

/** The sections of the terms and conditions. */
export default function TandC() {
  return (
    <CardColumn>
      {SECTIONS.map(({ title }) => (
        <TitleCard key={title} title={title} onPress={() => navigateToSubTandCs({ title })} />
      ))}
    </CardColumn>
  );
}
