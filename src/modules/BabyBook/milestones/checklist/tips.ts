import type { AgeGroupID } from '@/modules/healthRecords/milestones/ageGroups';

export const MilestoneTipsAndActivitiesStrings: Record<AgeGroupID, [string, string, string]> = {
  _2mo: [
    'When your baby makes a sound, make it back and wait. These small turns are a first conversation. Tell them what you are doing, too: “Now we are changing your diaper.”',
    'Give a few minutes of tummy time several times a day, while your baby is awake and you are watching. For sleep, always lay them on their back on a firm, flat, empty surface.',
    'Picking up a crying baby does not spoil them. If the crying wears you out, lay your baby somewhere safe and take a short break, or ask for help. Never shake a baby.',
  ],
  _4mo: [
    'Hold a light rattle where your baby can see it, and let them swipe at it and grab it. Choose toys too big to fit in the mouth.',
    'Sing the same few songs at bath time and bedtime. Your baby loves your voice, and soon the song will tell them what comes next.',
    'Notice when your baby has had enough: they may look away, yawn or fuss. Pause the game and say softly, “You are tired. Let us rest.”',
  ],
  _6mo: [
    'On a mat on the floor, put a toy a little to one side so that your baby wants to roll toward it. Stay close, and never leave them alone on a bed or sofa.',
    'Follow your baby’s eyes and name what they find: “That is the electric fan. It goes round and round.” Sturdy picture books work well for this, too.',
    'Ask your doctor how to begin solid food. Sit your baby upright, stay with them while they eat, and stop when they turn away. Give no honey before the first birthday.',
  ],
  _9mo: [
    'Cover a toy with a cloth while your baby watches, and ask, “Where did it go?” Cheer when they find it. Games like this teach that hidden things are still there.',
    'Look at your home from the floor, as your baby does. Lock away medicines and cleaners, block the stairs, pick up coins and button batteries, and empty pails of water.',
    'Being shy with new people is common now. Let your baby warm up from your arms. When you have to go, say a short, cheerful goodbye so that they learn you come back.',
  ],
  _12mo: [
    'Treat each attempt at a word as the real thing and add a little. If your baby points and says “ba”, answer, “Ball! A red ball.” Use the language you feel most at home in.',
    'Offer a plastic tub and a few large blocks to drop in and tip out. Filling and emptying, again and again, trains hands and thinking together.',
    'Clear a safe path along steady furniture for those first steps, and skip the baby walker. When your baby heads for something unsafe, move them calmly and offer something else.',
  ],
  _15mo: [
    'Let your child join in small jobs, such as dropping a shirt in the laundry basket. Thank them for exactly what they did: “You put it in. Thank you!”',
    'Sing songs with actions and leave a pause for your child to clap or fill in a sound. Play with you teaches far more at this age than a screen does.',
    'Big feelings come before the words for them. During a tantrum, stay near, keep your child safe and speak little. Regular meals and naps prevent many of them.',
  ],
  _18mo: [
    'Offer two choices that both suit you: “Banana or papaya?” Your child gets to practice deciding, and to hear the words for what they want.',
    'Put out thick crayons and a big sheet of paper, and scribble side by side. Talk about the marks: “You made a long line!”',
    'Say what to do, not only what to stop: “Feet on the floor, please.” Then give your warmest attention when your child does it.',
  ],
  _24mo: [
    'Stretch your child’s phrases by a word or two. To “dog run”, answer, “Yes, the brown dog is running.” There is no need to correct them; hearing it is enough.',
    'Kick and roll a ball together every day, well away from the road and from water. Running, stopping and chasing all build balance.',
    'Sharing is still very hard at two. Stay close when children play, have spare toys ready, and put the turns into words: “Her turn now, then yours.”',
  ],
  _30mo: [
    'Let your child lead a game of pretend. A box can be a jeepney, and you the passenger who asks, “Where are we going today?”',
    'Sort things together while you tidy up: spoons here, cups there, all the blue socks in one pile. Name the colors and sizes as you go.',
    'Give notice before a change: “One more slide, then we go home.” A bedtime with the same steps each night also helps your child to settle.',
  ],
  _3y: [
    'While you read, stop and wonder aloud: “Why is the turtle sad?” Give your child plenty of time to answer, and enjoy whatever they say.',
    'Help your child name a feeling and find something to do about it: “You are angry that the tower fell. Let us take a slow breath and build again.”',
    'Leave extra time for your child to dress and wash their hands alone. Squeezing dough and tearing paper make those small fingers stronger.',
  ],
  _4y: [
    'Count what the day brings: stairs, mangoes, plates for the table. Ask small questions, such as, “We have three. How many more do we need?”',
    'Make time for play with other children. When they quarrel, help them to think before you decide for them: “You both want it. What could we do?”',
    'Take the many “why” questions seriously. When you do not know, say, “Let us find out,” and look or try it together.',
  ],
  _5y: [
    'Play with sounds and letters wherever you are. Hunt for the first letter of your child’s name on signs, or ask, “What rhymes with cat?”',
    'Play simple card, board or street games with rules. They give practice in waiting, winning and losing: “Good game! Shall we play again?”',
    'Teach your child their full name and how to reach you. Tell them that their body is their own, and that they can always come to you about anything that feels wrong.',
  ],
};
