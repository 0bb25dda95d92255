#pragma once

namespace engine {

/// What brings points to the screen, as OpenGL takes it: column by column.
struct Matrix {
    float m[16] = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

    /// First `inner`, then this.
    Matrix operator*(const Matrix& inner) const {
        Matrix result;
        for (int column = 0; column < 4; ++column)
            for (int row = 0; row < 4; ++row) {
                float sum = 0;
                for (int k = 0; k < 4; ++k) sum += m[k * 4 + row] * inner.m[column * 4 + k];
                result.m[column * 4 + row] = sum;
            }
        return result;
    }
    bool operator==(const Matrix&) const = default;
};

} // namespace engine
