/*
 * Checks turning, inverting and flattening of places on known points. Differences are measured as
 * the length between two points, so one tolerance covers all three axes.
 */
#include "engine/base/matrix.h"

#include <gtest/gtest.h>

namespace {
void expectNear(Vec3 a, Vec3 b, float within = 0.001f) {
    EXPECT_NEAR((a - b).length(), 0, within)
        << a.x << "," << a.y << "," << a.z << " is not " << b.x << "," << b.y << "," << b.z;
}

// Angles belong into Rotation::euler.
template <class T>
constexpr bool takesAngles = requires(void f(T)) { f({0, 90, 0}); };
// Three bare numbers convert to a Vec3 but not to a Rotation, so angles cannot slip in where a
// rotation is asked for.
static_assert(!takesAngles<Rotation> && takesAngles<Vec3>);
}  // namespace

TEST(Rotation, KeepsItsEulerAngles) {
    for (const Vec3 angles : {Vec3(0, 0, 90), Vec3(30, 40, 50), Vec3(0, 180, 0), Vec3(300, 200, 10), Vec3(90, 70, 0)})
        expectNear(Rotation::euler(angles).euler(), angles, 0.05f);
    expectNear(Rotation::euler({0, 0, 90}).turn({1, 0, 0}), {0, 1, 0});
}

TEST(Rotation, AppliedLaterTurnsAboutOwnAxes) {
    // The right factor works first: y turns about x to z, which the turn about z leaves alone. The
    // other order would give -x.
    const Rotation r = Rotation::euler({0, 0, 90}) * Rotation::about({1, 0, 0}, 90);
    expectNear(r.turn({0, 1, 0}), {0, 0, 1});
    expectNear(r.turn({1, 0, 0}), {0, 1, 0});
}

TEST(Matrix, InverseUndoesIt) {
    const Matrix m = Matrix::of({100, -20, 3}, Rotation::euler({20, 30, 40}), {2, 3, 0.5f});
    expectNear((m.inverse() * m).point({7, 8, 9}), {7, 8, 9}, 0.01f);
    const Affine flat = Matrix::of({5, 6}, Rotation::euler({0, 0, 30}), {2, 1, 1}).flat();
    expectNear(flat.inverse().point(flat.point({3, 4})), {3, 4});
    // A scale of 0 cannot be undone; the inverse then sends the point to zero.
    EXPECT_EQ(Matrix::of({1, 1}, {}, {0, 1, 1}).inverse().point({9, 9}), Vec3());
}
