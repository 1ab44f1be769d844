#pragma once

// Marks the body of a method that is still to be written. Such a method keeps the game going: it runs the action that
// it was given at once and answers like a player who has nothing yet.
#define PENDING() static_cast<void>(0)
