/*
 * The ways a player can be signed in, as an enum.
 */
#pragma once

#include "engine/base/data/enum.h"

ENUM(SignInType, Anonymous, Guest, Facebook, Apple, GameCenter, Google)
