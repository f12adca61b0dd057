import { navigateToFAQSub } from '@/navigation/navigation';
import { CardColumn, TitleCard } from '../HelpCards';
import { TOPICS } from './topics';

/** The topics that shoppers ask about. */
export default function FAQ() {
  return (
    <CardColumn>
      {TOPICS.map(({ key, label = key, icon: Sign }) => (
        <TitleCard
          key={key}
          icon={<Sign width={24} height={24} />}
          title={label}
          onPress={() => navigateToFAQSub({ title: key })}
        />
      ))}
    </CardColumn>
  );
}
