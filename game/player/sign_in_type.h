#pragma once

#include "engine/base/enum.h"

ENUM(SignInType, Anonymous, Guest, Facebook, Apple, GameCenter, Google)
