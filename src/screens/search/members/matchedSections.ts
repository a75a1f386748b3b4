import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import type { MemberResult } from '@/services/search/hits';

export interface MatchedSection {
  attribute: string;
  highlightProperty: '_highlightResult' | '_snippetResult';
  /** Consecutive sections with the same header share it. */
  header: string;
  /** The hit's field with the code of the answer, for questions that members may refuse to answer. */
  codeField?: 'relationshipStatusCode' | 'workStatusCode';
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
    codeField: 'relationshipStatusCode',
    highlightProperty: '_highlightResult',
    header: profile.personal,
  },
  {
    attribute: 'workStatusText',
    codeField: 'workStatusCode',
    highlightProperty: '_snippetResult',
    header: profile.personal,
  },
];

/** Returns the sections of a member's profile that match the query. */
export const matchedSections = (hit: MemberResult): MatchedSection[] =>
  sections.filter(({ attribute, highlightProperty, codeField }) => {
    if (codeField && hit[codeField] === constants.RATHER_NOT_SAY_OPTION) return false;
    const match = hit[highlightProperty]?.[attribute];
    return Boolean(match?.value) && match?.matchLevel !== 'none';
  });
