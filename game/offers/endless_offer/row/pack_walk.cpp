/*
 * Works out which slot follows which from the configuration and a position passed by value, so
 * nothing is remembered between calls. First gives the start, Next a further step, and Fits tells
 * whether a stored position can be resumed.
 */
#include "game/offers/endless_offer/row/pack_walk.h"

int PackWalk::PackAt(int order) const {
  const auto& [fixed, loop] = config->packOrder;
  return order < fixed.Count() ? fixed[order] : loop[order - fixed.Count()];
}

PackStatusInfoDto PackWalk::First() const {
  const int pack = PackAt(0);
  return {.packIdOrderInLoop = 0, .packId = pack, .slotId = FirstSlotOf(pack), .bgId = 0};
}

PackStatusInfoDto PackWalk::Next(PackStatusInfoDto at) const {
  at.slotId++;
  if (at.slotId > static_cast<int>(Pack(at.packId).freeSlotList.size())) {
    const auto& [fixed, loop] = config->packOrder;
    // With 2 fixed packs and 3 in the loop, order 4 is the last; the step to 5 goes back to 2,
    // where the loop starts.
    if (++at.packIdOrderInLoop >= fixed.Count() + loop.Count()) at.packIdOrderInLoop = fixed.Count();
    at.packId = PackAt(at.packIdOrderInLoop);
    at.slotId = FirstSlotOf(at.packId);
  }
  if (++at.bgId >= backgrounds) at.bgId -= backgrounds;
  return at;
}

bool PackWalk::Fits(const PackStatusInfoDto& at) const {
  const auto& [fixed, loop] = config->packOrder;
  return at.packIdOrderInLoop >= 0 && at.packIdOrderInLoop < fixed.Count() + loop.Count() && at.packId == PackAt(at.packIdOrderInLoop) &&
         at.slotId >= FirstSlotOf(at.packId) && at.slotId <= static_cast<int>(Pack(at.packId).freeSlotList.size()) && at.bgId >= 0 &&
         at.bgId < backgrounds;
}
