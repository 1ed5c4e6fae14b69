#pragma once

#include "engine/scene/node.h"

// Some of the layers. In data their names: "Default;Wall".
struct LayerSet {
  uint32_t bits = ~0u;

  bool Has(int layer) const { return bits >> layer & 1; }
};

template <>
struct DataFor<LayerSet> {
  static void Read(LayerSet& to, const std::string& text, ReadContext*) {
    to.bits = 0;
    for (const std::string& name : detail::SplitEntries(text)) to.bits |= 1u << LayerOf(name);
  }
};
