/*
 * Holds the one description of GameSeam that the tests share.
 */
#include "tests/social/accounts_rig.h"

DESCRIBE(GameSeam)
