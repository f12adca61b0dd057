import { useState } from 'react';
import type { PageProps } from '@/navigation/navigation';
import { CardColumn } from '../HelpCards';
import { useTitleBar } from '../useTitleBar';
import { HelpBox } from './HelpBox';
import { QuestionCard } from './QuestionCard';
import { TOPICS } from './topics';

declare module '@/navigation/routes' {
  interface RouteParams {
    /** The key of a topic. */
    FAQSub: { title: string };
  }
}

/** A topic's questions. One closes only when another opens. */
export default function FAQSub({ route }: PageProps<'FAQSub'>) {
  const { title } = route.params;
  const [open, setOpen] = useState<string>();
  useTitleBar(title);
  return (
    <CardColumn>
      {TOPICS.find(({ key }) => key === title)?.questions.map(({ question, answer }) => (
        <QuestionCard
          key={question}
          question={question}
          answer={answer}
          isOpen={question === open}
          onPress={() => setOpen(question)}
        />
      ))}
      <HelpBox />
    </CardColumn>
  );
}
