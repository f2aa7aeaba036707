/*
 * Holds the labels, icons and colours of the four milestone categories, keyed by the same short
 * ids as the checklist, and the status numbers.
 */
import Footprints from 'fluentui-emoji/icons/flat/footprints.svg';
import Puzzle from 'fluentui-emoji/icons/flat/puzzle-piece.svg';
import Heart from 'fluentui-emoji/icons/flat/red-heart.svg';
import Speech from 'fluentui-emoji/icons/flat/speech-balloon.svg';

export const GrowthMilestonesCategoryLabels = {
  se: 'Social/Emotional',
  lc: 'Communication',
  co: 'Cognitive',
  mp: 'Movement',
};

/** The colours of social, communication, cognitive and movement milestones, and of flagged milestones (`bad`). */
export const ProgressColors = { se: '#FFB1B1', lc: '#FDB573', co: '#B9B7F2', mp: '#98DBBF', bad: '#FF1818' };

export const Icons = { se: Heart, lc: Speech, co: Puzzle, mp: Footprints };

/**
 * Compared with the `value` of stored milestones and written into the logged events, so a changed
 * number would alter the meaning of both.
 */
export const MilestoneStatuses = { unmarked: 0, achieved: 1, flagged: 2 } as const;
