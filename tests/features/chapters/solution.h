#pragma once

/// Wins the chapter with simulated touches, by playing the lines "solve ..." of scripts/maps/CHAPTER.txt. Throws if a
/// step cannot be played, or if the chapter is not won after the last step.
///
/// A step is one of the following. THING is a cell "X,Y" or the id of an object. An id stands for the oldest such
/// object that the player can use.
///
///     drag THING X,Y      drags the object to the cell
///     fetch THING X,Y     like "drag", but an id stands for the newest object
///     bring THING X,Y     like "drag", but later steps do not find this object by its id
///     tap THING           taps the object
///     send THING          double-taps the object, so that a creature goes there;
///                         if THING is a cell, also waits until the object is gone, and does nothing if it is gone
///                         already
///     cured X,Y           waits until the cell is cured
///     wait SECONDS
void PlaySolution(int chapter);
