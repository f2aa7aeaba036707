import type { AgeGroupID } from './ageGroups';

/**
 * The back end identifies a milestone by the position of its title in the list. So you can change the words of a title,
 * but don't reorder, add or remove titles.
 */
export const titles: Record<AgeGroupID, Record<'se' | 'lc' | 'co' | 'mp', string[]>> = {
  _2mo: {
    se: [
      'Settles when you talk to them or lift them up',
      'Gazes at your face',
      'Brightens when you come near',
      'Answers your smile or your voice with a smile',
    ],
    lc: ['Makes sounds that are not cries', 'Startles or stirs at a loud noise'],
    co: ['Follows you with their eyes', 'Keeps their eyes on a toy for a few seconds'],
    mp: [
      'Lifts their head while lying on the tummy',
      'Kicks both legs and waves both arms',
      'Lets their fists open for a moment',
    ],
  },
  _4mo: {
    se: [
      'Smiles first, so that you will notice them',
      'Gives a little chuckle when you play with them',
      'Uses looks, wriggles or sounds to hold your attention',
    ],
    lc: ['Coos with long vowel sounds', 'Answers your talking with sounds', 'Turns to where your voice comes from'],
    co: ['Opens their mouth at the sight of the breast or bottle when hungry', 'Studies their own hands'],
    mp: [
      'Keeps their head steady without help while you carry them',
      'Grips a toy that you place in their hand',
      'Bats at toys with an arm',
      'Puts their hands to their mouth',
      'Props up on the forearms while lying on the tummy',
    ],
  },
  _6mo: {
    se: ['Recognizes the people they see often', 'Enjoys their reflection in a mirror', 'Laughs out loud'],
    lc: ['Trades sounds with you, back and forth', 'Blows air with the tongue out to make a buzzing sound', 'Squeals'],
    co: [
      'Explores things by mouthing them',
      'Stretches out for a toy they want',
      'Presses their lips shut when they have had enough food',
    ],
    mp: [
      'Rolls over from the tummy onto the back',
      'Lifts their chest on straight arms while lying on the tummy',
      'Sits by propping up on their hands',
    ],
  },
  _9mo: {
    se: [
      'Is wary or clings to you when strangers are near',
      'Shows different feelings on their face, such as joy, anger or surprise',
      'Turns to you on hearing their name',
      'Cries, reaches or looks for you when you go away',
      'Enjoys peek-a-boo with smiles or laughter',
    ],
    lc: ['Babbles strings of sounds, such as "bababa"', 'Raises their arms to ask to be carried'],
    co: ['Searches for a toy or spoon that has fallen out of view', 'Knocks two objects against each other'],
    mp: [
      "Sits up without anyone's help",
      'Passes a toy from hand to hand',
      'Scoops food closer with their fingers',
      'Stays seated with nothing to lean on',
    ],
  },
  _12mo: {
    se: ['Joins you in hand games, such as clapping along to a rhyme'],
    lc: ['Waves goodbye', 'Has a name for a parent, such as "mama" or "papa"', 'Stops for a moment on hearing "no"'],
    co: ['Drops a thing into a cup or box', 'Hunts for a toy after watching you cover it'],
    mp: [
      'Holds on and pulls up to standing',
      'Steps along while holding the furniture',
      'Sips from an open cup that you hold',
      'Picks up small bits of food with thumb and forefinger',
    ],
  },
  _15mo: {
    se: [
      'Imitates other children at play',
      'Holds up a favorite thing for you to see',
      'Claps with excitement',
      'Cuddles a doll or soft toy',
      'Gives you hugs, cuddles or kisses',
    ],
    lc: [
      'Attempts a word or two other than the names for parents',
      'Turns to a well-known thing when you say its name',
      'Does what you ask when you use words and a gesture together',
      'Points at what they want or need help with',
    ],
    co: ['Tries using a cup, book or phone the way you do', 'Puts one block on top of another'],
    mp: ['Walks a few steps alone', 'Eats some food with their fingers'],
  },
  _18mo: {
    se: [
      'Wanders off a little, but checks that you are still near',
      'Points out things that catch their interest',
      'Holds out their hands to be washed',
      'Stays with you for a few pages of a book',
      'Helps with dressing by lifting a foot or pushing an arm into a sleeve',
    ],
    lc: [
      'Attempts at least three words other than the names for parents',
      'Does one simple thing you ask, with no gesture to help',
    ],
    co: ['Imitates your housework, such as sweeping', 'Plays simply with toys, such as rolling a car along'],
    mp: [
      'Walks with no support at all',
      'Makes scribbles',
      'Drinks from an open cup, with a spill now and then',
      'Feeds themself by hand',
      'Tries to use a spoon',
      'Gets on and off a sofa or chair alone',
    ],
  },
  _24mo: {
    se: ['Pauses or looks sad when someone is hurt or upset', 'Checks your face to know what to make of something new'],
    lc: [
      'Finds a picture in a book when you ask for it',
      'Joins two or more words, such as "want water"',
      'Shows you two or more body parts when asked',
      'Uses gestures beyond waving and pointing, such as nodding',
    ],
    co: [
      'Steadies a thing with one hand while the other works on it',
      'Tries out the buttons, knobs or switches of a toy',
      'Uses several toys together, such as toy food and a plate',
    ],
    mp: ['Can kick a ball', 'Can run', 'Goes up a few stairs on their feet, alone or with help', 'Uses a spoon to eat'],
  },
  _30mo: {
    se: [
      'Plays beside other children, and at times with them',
      'Asks you to watch what they can do',
      'Goes along with a simple routine when told, such as tidying up toys',
    ],
    lc: [
      'Uses around 50 words',
      'Joins two or more words, one of them an action, such as "baby eat"',
      'Tells you what a picture is when you point and ask',
      'Uses "I", "me" or "we"',
    ],
    co: [
      'Plays pretend with things, such as a block for food',
      'Solves simple problems, such as using a stool to get to something',
      'Carries out a request that has two steps',
      'Can pick out at least one color when asked',
    ],
    mp: [
      'Twists things by hand, such as a lid or a doorknob',
      'Pulls off some loose clothes alone',
      'Jumps with both feet leaving the floor',
      'Turns the pages of a book one by one',
    ],
  },
  _3y: {
    se: ['Settles within 10 minutes of your leaving', 'Sees other children playing and joins in'],
    lc: [
      'Keeps up a conversation for two turns or more',
      'Asks who, what, where or why',
      'Tells you what someone in a picture is doing',
      'Gives their first name when asked',
      'Speaks so that others usually understand',
    ],
    co: ['Copies a circle after you draw one', 'Keeps away from hot things once you have warned them'],
    mp: ['Threads large beads on a string', 'Gets into some loose clothes alone', 'Eats with a fork'],
  },
  _4y: {
    se: [
      'Plays at being someone else, such as a teacher or an animal',
      'Asks for playmates when there are none around',
      'Consoles someone who is sad or hurt',
      'Stays away from danger, such as jumping from high places',
      'Enjoys helping out',
      'Behaves to suit the place, such as a church or a playground',
    ],
    lc: [
      'Speaks in sentences of at least four words',
      'Repeats some words of a song, rhyme or story',
      'Tells you about something from their day',
      'Answers easy questions about what things are for',
    ],
    co: [
      'Names some colors',
      'Knows what happens next in a familiar story',
      'Draws a person with at least three body parts',
    ],
    mp: [
      'Usually catches a big ball',
      'Pours water or serves their own food while an adult watches',
      'Undoes some buttons',
      'Holds a pencil with thumb and fingers, not in a fist',
    ],
  },
  _5y: {
    se: [
      'Takes turns or keeps to the rules in games with other children',
      'Puts on a song, dance or show for you',
      'Helps with easy chores, such as clearing the table',
    ],
    lc: [
      'Tells a story in which at least two things happen',
      'Answers easy questions about a story they have just heard',
      'Keeps up a conversation for more than three turns',
      'Spots or makes simple rhymes',
    ],
    co: [
      'Can count up to 10',
      'Names some of the numbers from 1 to 5 on sight',
      'Uses time words, such as "tomorrow" or "morning"',
      'Stays with a story or craft for 5 to 10 minutes, screens aside',
      'Can write a few letters of their name',
      'Names some letters on sight',
    ],
    mp: ['Fastens some buttons', 'Can hop on one leg'],
  },
};
