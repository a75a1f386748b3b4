import { createStyles } from '@/resources/createStyles';

/** Styles that several items of the home feed share. */
export const useHomeStyles = createStyles({
  background: { backgroundColor: '$white' },
  card: { borderBottomWidth: 1, borderBottomColor: '$separator', backgroundColor: '$white' },
  carousel: {
    paddingTop: 16,
    borderBottomWidth: 1,
    borderBottomColor: '$separator',
    backgroundColor: '$white',
  },
});
