namespace Art;
