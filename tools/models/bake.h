#pragma once

#include "engine/render/model_file.h"
#include "tools/models/mesher.h"

namespace clay {

// The arrays behind a ModelFile::Shape.
struct BakedShape {
  std::vector<ModelFile::Vertex> vertices;
  std::vector<uint16_t> indices;
  std::vector<ModelFile::ShadowVertex> shadowVertices;
  std::vector<uint16_t> shadowIndices;
  std::vector<Vec3> hull;
  Vec3 low, high;
  float radius = 0;

  ModelFile::Shape View(uint64_t recipe) const;
};

BakedShape Bake(const Model& model, const Mesh& skin);
Mesh MeshOf(const ModelFile::Shape& shape);   // for looking at what was baked

// Equal for models that differ only by their colours.
uint64_t ShapeHash(const Model& model);
uint64_t ModelHash(const Model& model);

}   // namespace clay
