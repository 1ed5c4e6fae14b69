/*
 * Enters suns and shadow floors into Running for their type when they are enabled, and takes them
 * out when disabled.
 */
#include "engine/render/sun.h"

#include "engine/scene/running.h"

DESCRIBE(Sun, FIELDS(colour, strength, sky, ground, skyIsAt))
DESCRIBE(ShadowFloor, FIELDS(size, colour))

void Sun::OnEnable() { Running<Sun>::Enter(this); }
void Sun::OnDisable() { Running<Sun>::Leave(this); }
void ShadowFloor::OnEnable() { Running<ShadowFloor>::Enter(this); }
void ShadowFloor::OnDisable() { Running<ShadowFloor>::Leave(this); }
