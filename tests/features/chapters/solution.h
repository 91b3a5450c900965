#pragma once

/// Plays the lines "solve ..." of scripts/maps/CHAPTER.txt by touches, until the chapter is won. Throws when a step
/// cannot be played, or when the last one has not won it. A thing is a cell "X,Y", or an id: then the oldest that the
/// player can use and that no earlier step has brought.
///
///     drag THING X,Y      also "bring"; "fetch" takes the newest in place of the oldest
///     tap THING
///     send THING          a double tap, which sends a spirit there; on a cell it waits until the cell is free
///     cured X,Y           waits
///     wait SECONDS
void PlaySolution(int chapter);
