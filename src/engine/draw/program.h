#pragma once
#include <vector>

struct Shader;
class Material;

// A shader compiled for the drawing context.
class Program {
public:
    explicit Program(const Shader& shader);
    ~Program();
    Program(const Program&) = delete;
    Program& operator=(const Program&) = delete;

    // scale holds factor and offset from pixels to the context's coordinates.
    void use(const float scale[4], const Material* material, float pixelWidth, float pixelHeight) const;

private:
    unsigned id_;
    int scale_, pixel_;
    std::vector<int> colors_;
};
