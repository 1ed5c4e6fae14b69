/*
 * Gives each object a Life record that can outlast it, so that a Watch can still ask.
 */
#include "engine/base/ref.h"

#include "engine/base/data/type_name.h"

namespace {
uint64_t lastId = 0;
size_t living = 0;
}   // namespace

Object::Object() : life(new detail::Life{this, ++lastId, 1}) { living++; }

Object::~Object() {
  living--;
  // Comes before the count drops: afterwards another thread's last Watch may delete the record.
  life->object = nullptr;
  if (--life->holders == 0) delete life;
}

size_t Object::Living() { return living; }
std::string Object::Path() const { return TypeName(typeid(*this)); }

void detail::ThrowMissing(const std::type_info& type, bool wasThere) {
  throw MissingObject(TypeName(type) + (wasThere ? " is used after it was destroyed" : " is used but was never set"));
}
