/*
 * Chains the statics through `before`, newest first; destruction unlinks one, and ResetStatics
 * walks the chain calling Reset().
 */
#include "engine/base/static.h"

namespace {
StaticBase* last = nullptr;   // zero before any static is built
}

StaticBase::StaticBase() : before(last) { last = this; }

StaticBase::~StaticBase() {
  StaticBase** at = &last;
  while (*at && *at != this) at = &(*at)->before;
  if (*at) *at = before;
}

void ResetStatics() {
  for (StaticBase* s = last; s; s = s->before) s->Reset();
}
