// A program that does nothing and ends with status 0.
int main() {}
