#pragma once

#include "engine/ui/pointer_events.h"

// Who gets the finger. Runs once a frame, before all updates.
namespace Touches {

Ref<Node> At(Vec2 position);   // the object whose graphic takes a touch at these screen pixels, or none
bool IsOverInterface();        // whether a graphic has the finger, or would take it: the board behind must not react
bool IsOverInterface(Vec2 position);

Ref<Node> Selected();   // who was pressed last and cares
void Select(Ref<Node> node);

// Ends the press and the drag that are under way, without a click.
void Cancel();

}   // namespace Touches
