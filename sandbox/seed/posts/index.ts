/*
 * Builds the single flat list of seed posts out of seven topic groups, each split into three age
 * bands, plus one separate welcome list. The joining happens once, when the module loads, and
 * nothing here filters, sorts or checks the entries. A new band or group therefore reaches the
 * list only when it is both imported and spread into the array.
 */
import type { SeedPost } from '../types';
import { newlyDiagnosedThisWeek } from './newlyDiagnosed/thisWeek';
import { newlyDiagnosedThisMonth } from './newlyDiagnosed/thisMonth';
import { newlyDiagnosedEarlier } from './newlyDiagnosed/earlier';
import { treatmentDaysThisWeek } from './treatmentDays/thisWeek';
import { treatmentDaysThisMonth } from './treatmentDays/thisMonth';
import { treatmentDaysEarlier } from './treatmentDays/earlier';
import { livingWithStageIvThisWeek } from './livingWithStageIv/thisWeek';
import { livingWithStageIvThisMonth } from './livingWithStageIv/thisMonth';
import { livingWithStageIvEarlier } from './livingWithStageIv/earlier';
import { lifeAfterTreatmentThisWeek } from './lifeAfterTreatment/thisWeek';
import { lifeAfterTreatmentThisMonth } from './lifeAfterTreatment/thisMonth';
import { lifeAfterTreatmentEarlier } from './lifeAfterTreatment/earlier';
import { familyAndLoveThisWeek } from './familyAndLove/thisWeek';
import { familyAndLoveThisMonth } from './familyAndLove/thisMonth';
import { familyAndLoveEarlier } from './familyAndLove/earlier';
import { workAndMoneyThisWeek } from './workAndMoney/thisWeek';
import { workAndMoneyThisMonth } from './workAndMoney/thisMonth';
import { workAndMoneyEarlier } from './workAndMoney/earlier';
import { kitchenTableThisWeek } from './kitchenTable/thisWeek';
import { kitchenTableThisMonth } from './kitchenTable/thisMonth';
import { kitchenTableEarlier } from './kitchenTable/earlier';
import { welcomeCorner } from './welcomeCorner';

/**
 * Order runs group by group, and within a group from this week back to earlier, so the whole list
 * isn't chronological: the kitchen table's day-old posts come after older posts' slots from other
 * groups. Code that needs newest first has to sort by `ago`. Spreading makes a new outer array but
 * keeps the same post objects, so changing a post through this list also changes it in its own
 * module. Two posts with the same `key` would both stay in.
 */
export const posts: SeedPost[] = [
  ...newlyDiagnosedThisWeek,
  ...newlyDiagnosedThisMonth,
  ...newlyDiagnosedEarlier,
  ...treatmentDaysThisWeek,
  ...treatmentDaysThisMonth,
  ...treatmentDaysEarlier,
  ...livingWithStageIvThisWeek,
  ...livingWithStageIvThisMonth,
  ...livingWithStageIvEarlier,
  ...lifeAfterTreatmentThisWeek,
  ...lifeAfterTreatmentThisMonth,
  ...lifeAfterTreatmentEarlier,
  ...familyAndLoveThisWeek,
  ...familyAndLoveThisMonth,
  ...familyAndLoveEarlier,
  ...workAndMoneyThisWeek,
  ...workAndMoneyThisMonth,
  ...workAndMoneyEarlier,
  ...kitchenTableThisWeek,
  ...kitchenTableThisMonth,
  ...kitchenTableEarlier,
  ...welcomeCorner,
];
