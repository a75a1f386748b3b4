import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import type { MemberResult } from '@/services/search/hits';

export interface MatchedSection {
  attribute: string;
  highlightProperty: '_highlightResult' | '_snippetResult';
  /** Some stand together under one. */
  header: string;
  /** Names the option, where one may be not to say it. */
  code?: 'relationshipStatusCode' | 'workStatusCode';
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
    code: 'relationshipStatusCode',
    highlightProperty: '_highlightResult',
    header: profile.personal,
  },
  {
    attribute: 'workStatusText',
    code: 'workStatusCode',
    highlightProperty: '_snippetResult',
    header: profile.personal,
  },
];

/** The parts of a member's profile in which the query was found. */
export const matchedSections = (hit: MemberResult): MatchedSection[] =>
  sections.filter(({ attribute, highlightProperty, code }) => {
    if (code && hit[code] === constants.RATHER_NOT_SAY_OPTION) return false;
    const match = hit[highlightProperty]?.[attribute];
    return Boolean(match?.value) && match?.matchLevel !== 'none';
  });
