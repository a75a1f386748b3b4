import { createStyles } from '@/resources/createStyles';

/** What the parts of the home list have in common. */
export const useHomeStyles = createStyles({
  ground: { backgroundColor: '$white' },
  card: { borderBottomWidth: 1, borderBottomColor: '$separator', backgroundColor: '$white' },
  carousel: {
    paddingTop: 16,
    borderBottomWidth: 1,
    borderBottomColor: '$separator',
    backgroundColor: '$white',
  },
});
