#pragma once

#include "engine/base/geometry.h"

// The programs that ModelPainter runs on the chip, and how they are told what they need.
namespace gpu {

// With kCoarse added, the last two are coarse.
enum ModelProgram { kShadow, kHalo, kHeight, kBlur, kModel, kGround, kCoarse = 2, kModelPrograms = 8 };
void CompileModelPrograms(unsigned (&programs)[kModelPrograms]);

int At(unsigned program, const char* name);
void Set(unsigned program, const char* name, Vec3 v);
void Set(unsigned program, const char* name, const Mat4& m);
void SetEye(unsigned program, const Mat4& camera);   // where the viewer is; one without perspective is a direction

// The edges of shadows are blurred by so many taps on a disc, fewer in coarse programs.
constexpr int kTapsOnModels[] = {4, 1}, kTapsOnGround[] = {12, 4};
void SetDisc(unsigned program, int taps, float radius);

}   // namespace gpu
