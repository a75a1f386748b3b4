import { strings } from '@/resources/strings';
import type { SearchHit } from '@/services/search/hits';

export interface MatchedSection {
  attribute: string;
  highlightProperty: '_highlightResult' | '_snippetResult';
  /** Some stand together under one. */
  header: string;
}

const { profile, search } = strings;

const snippets: [attribute: string, header: string][] = [
  ['aboutMe', search.aboutMe],
  ['medicationNameListCsv', profile.medications],
  ['comorbidityTextListCsv', profile.comorbidity],
  ['dietTextListCsv', profile.diet],
  ['conditionTestTextListCsv', profile.conditionTesting],
  ['personalityTypeTextListCsv', profile.whatFeedsMySoul],
  ['symptomTextListCsv', profile.frequentSymptoms],
  ['topicsTextListCsv', profile.topics],
];

const sections: MatchedSection[] = [
  ...snippets.map(([attribute, header]): MatchedSection => ({
    attribute,
    highlightProperty: '_snippetResult',
    header,
  })),
  {
    attribute: 'relationshipStatusText',
    highlightProperty: '_highlightResult',
    header: profile.personal,
  },
  { attribute: 'workStatusText', highlightProperty: '_snippetResult', header: profile.personal },
];

/** The parts of a member's profile in which the query was found. */
export const matchedSections = (hit: SearchHit): MatchedSection[] =>
  sections.filter(({ attribute, highlightProperty }) => {
    const match = hit[highlightProperty]?.[attribute];
    return Boolean(match?.value) && match?.matchLevel !== 'none';
  });
