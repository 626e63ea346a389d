console.log('The local server follows.');
