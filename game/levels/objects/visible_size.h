#pragma once

#include "engine/render/model_file.h"

// How much larger or smaller a toy lies on the board than it was modelled, so that a thin one is found as easily as a round one.
float EvenSize(const ModelFile::Shape& shape);
